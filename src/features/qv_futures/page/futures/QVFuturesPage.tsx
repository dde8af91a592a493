import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { TradeBook } from 'qv_trade_base/widgets/TradeBook'
import { TradeHeader, TradeHeaderButton } from 'qv_trade_base/widgets/TradeHeader'
import { images } from '../../assets/images'
import { marginModeText, positionModeText } from '../../common/constant'
import { localized } from '../../common/localized'
import { FundingRateWidget } from '../../widgets/FundingRateWidget'
import { handicapItemOnTap } from './QVFuturesInput'
import type { QVFuturesMarket } from './QVFuturesMarket'
import {
  leverageOnTap,
  marginModeOnTap,
  marketNameOnTap,
  navigateToKLinePage,
  positionModeOnTap,
} from './QVFuturesPageAction'
import { TradeArea } from './QVFuturesPageForm'
import { EntrustHeader, EntrustList } from './QVFuturesPageOrders'
import { QVFuturesPageState } from './QVFuturesPageState'
import { marketDepthOnChange } from './QVFuturesPageStatusChange'

const Down = images['icon_arrow_down.png']

/** The trading page of a contract family, opened on a market. */
export const QVFuturesPage = page(
  ({ market }: { market: QVFuturesMarket }) => new QVFuturesPageState(market),
  (page) => (
    <div className="relative h-full bg-dark02 text-white02">
      <QVESmartRefresher onRefresh={() => page.reloadAllData()}>
        <MarketHeader page={page} />
        <Settings page={page} />
        <div className="grid grid-cols-2 gap-12 px-15 pt-6 pb-16">
          <Handicap page={page} />
          <TradeArea page={page} />
        </div>
        <div className="h-8 bg-dark01" />
        <EntrustHeader page={page} />
        <EntrustList page={page} />
      </QVESmartRefresher>
      <Offline page={page} />
    </div>
  ),
)

interface Props {
  page: QVFuturesPageState
}

const Offline = observer(({ page }: Props) => <OfflineNote isOffline={page.isOffline} />)

const MarketHeader = observer(({ page }: Props) => {
  const { currency, exchange, price } = page.market
  return (
    <TradeHeader
      {...{ currency, exchange }}
      riseRate={price.riseRate}
      caption={page.family.caption(page.market)}
      marketNameOnTap={() => void marketNameOnTap(page)}
    >
      <TradeHeaderButton
        label={localized('K线')}
        icon={images['icon_futures_option_kline.png']}
        onClick={() => void navigateToKLinePage(page)}
      />
    </TradeHeader>
  )
})

const Settings = observer(({ page }: Props) => {
  const { market } = page
  const { account, info } = market
  return (
    <div className="flex items-center gap-8 px-15 pt-10">
      <Setting label={localized('保证金模式')} onTap={() => void marginModeOnTap(page)}>
        {marginModeText(account.marginMode)}
      </Setting>
      <Setting label={localized('调整杠杆')} onTap={() => void leverageOnTap(page)}>
        {`${account.leverage}x`}
      </Setting>
      {page.family.hasModes && market.areaType !== 'competition' && (
        <Setting label={localized('仓位模式')} onTap={() => void positionModeOnTap(page)}>
          {positionModeText(account.positionMode)}
        </Setting>
      )}
      <FundingRateWidget key={info.symbol} ask={() => page.family.funding(market)} />
    </div>
  )
})

const Setting = observer(({ label, onTap, children }: { label: string; onTap: () => void; children: string }) => (
  <button
    type="button"
    aria-label={`${label} ${children}`}
    className="relative flex h-24 min-w-0 items-center gap-2 rounded-3 bg-dark03 pr-4 pl-8 text-12 text-white01 after:absolute after:inset-x-0 after:-inset-y-8 pressed:opacity-60"
    onClick={onTap}
  >
    <span className="truncate">{children}</span>
    <Down className="size-14 shrink-0 text-gray02" />
  </button>
))

const noLevels = [] as const

/** As many rows as the form beside them is high. */
function sideCount({ isOneWay, entrustType, isBuy }: QVFuturesPageState): number {
  const [base, more] = isOneWay ? [7, 0] : [8, isBuy ? 1 : 0]
  return base + more + (entrustType === 'plan' ? 1 : 0)
}

const Handicap = observer(({ page }: Props) => {
  const { market } = page
  const { book, source, currency, exchange, currentPrice } = market
  const { marketDepth } = source
  return (
    <TradeBook
      isOffline={page.isOffline}
      asks={book.value?.asks ?? noLevels}
      bids={book.value?.bids ?? noLevels}
      price={currentPrice}
      priceExtraView={<TagPrice page={page} />}
      {...{ currency, exchange, marketDepth }}
      priceDecimal={8}
      amountDecimal={8}
      sideCount={sideCount(page)}
      isAmountUseCurrency={market.order.isAmountUseCurrency}
      selectedDepth={book.selectedDepth}
      marketDepthOnChange={(step) => marketDepthOnChange(page, step)}
      handicapItemOnTap={(level) => handicapItemOnTap(page, level)}
    />
  )
})

const TagPrice = observer(({ page }: Props) => (
  <div className="text-12 text-gray02 underline decoration-dashed underline-offset-2">{page.market.tagPrice}</div>
))
