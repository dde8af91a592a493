import { observer } from 'mobx-react-lite'
import { TradeHeader, TradeHeaderButton } from 'qv_trade_base/widgets/TradeHeader'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { AreaType } from '../../model/areas'
import { areaTypeText, marginModeText, positionModeText } from '../../model/constant'
import { changeMarket } from './changes'
import { FundingRateWidget } from './FundingRateWidget'
import { fundRateInfoOnTap, moreIconOnTap, navigateToKLinePage, navigateToOnlineService } from './menu'
import type { QVFuturesPageState } from './QVFuturesPageState'
import { leverageOnTap, marginModeOnTap, positionModeOnTap } from './sheets'
import { marketNameOnTap } from './taps'

const Down = images['icon_arrow_down.png']

interface Props {
  page: QVFuturesPageState
}

export const MarketHeader = observer(({ page }: Props) => {
  const { market, family } = page
  return (
    <TradeHeader
      currency={market.currency}
      exchange={market.exchange}
      riseRate={() => market.price.riseRate}
      caption={family.caption(market)}
      tag={/KETH|KBTC/.test(market.currency) ? playAreaText(market.areaType) : undefined}
      marketNameOnTap={() => void marketNameOnTap(page)}
    >
      {!family.isPerpetual && (
        <TradeHeaderButton
          label={localized('在线客服')}
          icon={images['ico_futures_parley.png']}
          onTap={navigateToOnlineService}
        />
      )}
      <TradeHeaderButton
        label={localized('K线')}
        icon={images['icon_futures_option_kline.png']}
        onTap={() => void navigateToKLinePage(page)}
      />
      <TradeHeaderButton
        label={localized('更多功能')}
        icon={images['icon_futures_option_more.png']}
        onTap={(button) => void moreIconOnTap(page, button)}
      />
    </TradeHeader>
  )
})

/** Coins to practise with say where they are traded. */
const playAreaText = (area: AreaType) => (area === 'DQ' ? localized('模拟区') : areaTypeText(area))

/** The way back from an area to which a link or a chart has led. */
export const Areas = observer(({ page }: Props) => {
  const { areaTypeList, market } = page
  if (areaTypeList.length === 1) return
  return (
    <div className="flex gap-8 px-15 pt-10 text-12">
      {areaTypeList.map((area) => (
        <button
          key={area}
          type="button"
          aria-pressed={area === market.areaType}
          className={`relative h-24 rounded-3 px-8 after:absolute after:inset-x-0 after:-inset-y-8 pressed:opacity-60 ${area === market.areaType ? 'bg-dark04 text-white01' : 'text-gray02'}`}
          onClick={() => area !== market.areaType && void changeMarket(page, undefined, area)}
        >
          {areaTypeText(area)}
        </button>
      ))}
    </div>
  )
})

/** How the user trades in the market, and what holding a position costs. */
export const Settings = observer(({ page }: Props) => {
  const { market, family } = page
  const { account } = market
  return (
    <div className="flex items-center gap-8 px-15 pt-10">
      <Setting label={localized('保证金模式')} onTap={() => void marginModeOnTap(page)}>
        {marginModeText(account.marginMode)}
      </Setting>
      <Setting label={localized('调整杠杆')} onTap={() => void leverageOnTap(page)}>
        {`${account.leverage}x`}
      </Setting>
      {family.isPerpetual && market.areaType !== 'competition' && (
        <Setting label={localized('仓位模式')} onTap={() => void positionModeOnTap(page)}>
          {positionModeText(account.positionMode)}
        </Setting>
      )}
      <FundingRateWidget
        key={market.symbol}
        ask={() => family.funding(market)}
        market={`${family.isPerpetual ? '' : '_diff'}_${market.symbol}`}
        onTap={() => void fundRateInfoOnTap(page)}
      />
    </div>
  )
})

/** Where there is little room a mode's name is cut, never the leverage. */
const Setting = observer(({ label, onTap, children }: { label: string; onTap: () => void; children: string }) => (
  <button
    type="button"
    aria-label={`${label} ${children}`}
    className={`relative flex h-24 items-center gap-2 rounded-3 bg-dark03 pr-4 pl-8 text-12 text-white01 after:absolute after:inset-x-0 after:-inset-y-8 pressed:opacity-60 ${children.length > 4 ? 'min-w-0' : 'shrink-0'}`}
    onClick={onTap}
  >
    <span className="truncate">{children}</span>
    <Down className="size-14 shrink-0 text-gray02" />
  </button>
))
