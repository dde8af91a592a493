import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { images as tradeImages } from 'qv_trade_base/assets/images'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { ShareTradeView } from 'qv_trade_base/widgets/ShareTradeView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openPriceRemindPage } from '../../openPages'
import { QVTransactionNavigator } from '../trade/navigation'
import type { KLineMarket } from './KLineMarket'
import { QVKLineHeaderView } from './QVKLineHeaderView'
import { QVKLinePageInfoTabBarView } from './QVKLinePageInfoTabBarView'
import { QVKLinePageState } from './QVKLinePageState'
import { QVKLineViewArea } from './QVKLineViewArea'

interface Opening {
  source: KLineSource
  category: TransactionCategory
}

/** Everything about one market: price, chart, order book, trades, and the way to trade it. */
export const QVKLinePage = page(
  ({ source, category }: Opening) => new QVKLinePageState(source, category),
  (page) => (
    <main className="flex h-full flex-col bg-dark01 text-white02">
      <Bar page={page} />
      <div className="relative min-h-0 flex-1">
        <QVESmartRefresher onRefresh={() => page.market.source.prices.reload()}>
          <QVKLineHeaderView market={page.market} />
          <QVKLineViewArea market={page.market} choice={page.choice} />
          <QVKLinePageInfoTabBarView source={page.market.source} />
        </QVESmartRefresher>
        <OfflineNote isOffline={page.market.source.prices.isLost} />
      </div>
      <Actions page={page} />
    </main>
  ),
)

interface Props {
  page: QVKLinePageState
}

const Switch = images['icon_market_switch.png']
const Share = images['icon_share.png']
const Compare = images['icon_kline_compare.png']
const Alert = images['icon_kline_alert.png']
const Chat = images['icon_hot_chat.png']

const Bar = observer(({ page }: Props) => {
  const { market } = page
  const { choose, compare, favour, family } = market.source
  const Star = tradeImages[market.isFavourite ? 'icon_fav_enable.png' : 'icon_fav_disable.png']
  const action = 'min-w-40 px-8'
  return (
    <CommonAppBar
      className="bg-dark01"
      useLargeTitle={false}
      centerTitle
      titleView={
        <h1 className="h-full min-w-0 font-bold text-18">
          <button
            type="button"
            disabled={!choose}
            className="flex size-full items-center gap-8 pressed:opacity-60"
            onClick={() => void page.marketNameOnTap()}
          >
            {choose && <Switch className="size-16 shrink-0 text-gray02" />}
            <span className="truncate">{market.name}</span>
          </button>
        </h1>
      }
      actions={
        <>
          {family === 'spot' && (
            <AppBarButton aria-label={localized('分享')} className={action} onClick={() => share(market)}>
              <Share className="size-20 text-gray01" />
            </AppBarButton>
          )}
          {compare && (
            <AppBarButton
              aria-label={localized('市场对比')}
              className={action}
              onClick={() => void page.marketCompareOnTap()}
            >
              <Compare className="size-20 text-gray01" />
            </AppBarButton>
          )}
          {favour && (
            <AppBarButton
              aria-label={localized('收藏')}
              aria-pressed={market.isFavourite}
              className={`mr-4 ${action}`}
              onClick={() => void page.favoriteOnTap()}
            >
              <Star className="size-20" />
            </AppBarButton>
          )}
        </>
      }
    />
  )
})

function share({ source, price }: KLineMarket): void {
  CommonShareDialog.show(
    <ShareTradeView
      market={`${source.currency}/${source.exchange}`}
      price={price.last}
      high={price.high}
      low={price.low}
      vol={StringUtil.formatUnit(price.vol)}
      riseRate={StringUtil.formatRiseRate(price.riseRate)}
    />,
  )
}

const Actions = observer(({ page: { market, category } }: Props) => {
  const { currency, exchange, family, trade } = market.source
  if (family !== 'spot' && !market.hasHotChat && !trade) return
  const small = 'flex w-50 shrink-0 flex-col items-center gap-4 text-11 text-gray02 pressed:opacity-60'
  return (
    <footer className="shrink-0 bg-dark02 pb-(--foot)">
      <div className="flex h-72 items-center gap-8 px-15">
        {family === 'spot' && (
          <button type="button" className={small} onClick={() => void openPriceRemindPage({ currency, exchange })}>
            <Alert className="size-24" strokeWidth={1.5} />
            {localized('提醒')}
          </button>
        )}
        {market.hasHotChat && (
          <button
            type="button"
            className={small}
            onClick={() => void QVTransactionNavigator.navigateToHotChat(market.hotChatId, { currency })}
          >
            <Chat className="size-24" strokeWidth={1.5} />
            {localized('kline.chatRoom')}
          </button>
        )}
        {trade && (
          <>
            <CommonButton className="w-auto flex-1 bg-up" onClick={() => trade('buy', category)}>
              {localized('买入')}
            </CommonButton>
            <CommonButton className="w-auto flex-1 bg-down" onClick={() => trade('sell', category)}>
              {localized('卖出')}
            </CommonButton>
          </>
        )}
      </div>
    </footer>
  )
})
