import { observer } from 'mobx-react-lite'
import { closeKeyboardOnDrag } from 'platform/keyboard'
import { page } from 'platform/PageState'
import { isCalm } from 'platform/Route'
import { WhileSeen } from 'platform/WhileSeen'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import type { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { FormHold } from 'qv_trade_base/widgets/FormHold'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { TradeBook } from 'qv_trade_base/widgets/TradeBook'
import { TradeHeader, TradeHeaderButton } from 'qv_trade_base/widgets/TradeHeader'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { pageCategoryText } from '../../model/constant'
import { marketDepthOnChange } from './changes'
import { EntrustHeader, EntrustList } from './EntrustList'
import { FuturesContent } from './FuturesContent'
import { LeverHeader } from './LeverHeader'
import { navigateToC2CPage, navigateToEntrustPage, navigateToKLinePage } from './navigation'
import { QVCountDownView } from './QVCountDownView'
import { QVTransactionPageState } from './QVTransactionPageState'
import { reloadAllData } from './reload'
import { TradeArea } from './TradeArea'
import { handicapItemOnTap, marketNameOnTap, moreIconOnTap } from './taps'

const KLine = images['icon_futures_option_kline.png']
const C2C = images['icon_option_otc.png']
const More = images['icon_option_more.png']
const Warning = images['icon_warn.png']

/** Once, when the page is made: a style would play it anew at each return to the tab. */
function slideIn(content: HTMLElement | null): void {
  if (!isCalm())
    content?.animate([{ translate: '0 50px' }, { translate: '0' }], { duration: 500, easing: 'ease-in-out' })
}

/** The trading tab, opened on a market of the local list. */
export const QVTransactionPage = page(
  ({ pair }: { pair: QVTransPairsModel }) => new QVTransactionPageState(pair),
  (page) => (
    <div
      ref={slideIn}
      className="relative flex h-full flex-col bg-dark02 pt-[env(safe-area-inset-top)] text-white02"
      onTouchMove={closeKeyboardOnDrag}
    >
      {page.hasFutures && (
        // It is kept with the order that is being written there.
        <div hidden={page.pageCategory !== 'futures'} className="flex min-h-0 flex-1 flex-col">
          <SegmentHeader page={page} />
          <FuturesContent />
        </div>
      )}
      {page.pageCategory !== 'futures' && (
        <>
          <TransactionContent page={page} />
          <OfflineNote isOffline={page.isOffline} />
        </>
      )}
    </div>
  ),
)

interface Props {
  page: QVTransactionPageState
}

const SegmentHeader = observer(({ page }: Props) => (
  <QVCommonTabBar tabs={page.categoryTabs} data={page.categories.map(pageCategoryText)} fixed className="shrink-0" />
))

const TransactionContent = observer(({ page }: Props) => (
  <QVESmartRefresher
    onRefresh={() => reloadAllData(page)}
    onPullUp={page.hasMoreOrders ? () => void navigateToEntrustPage(page, true) : undefined}
    className="min-h-0 flex-1"
  >
    <SegmentHeader page={page} />
    <MarketHeader page={page} />
    <div className="relative">
      {page.pageCategory === 'lever' && <LeverHeader page={page} />}
      <HaltedNote page={page} />
      <div className="relative isolate grid grid-cols-2 gap-12 px-15 pt-10 pb-16">
        <Handicap page={page} />
        <TradeArea page={page} />
        <Opening page={page} />
      </div>
      <FormHold taps={page.taps} />
    </div>
    <div className="h-8 bg-dark01" />
    <EntrustHeader page={page} />
    <EntrustList page={page} />
  </QVESmartRefresher>
))

const MarketHeader = observer(({ page }: Props) => {
  const { market } = page
  return (
    <TradeHeader
      currency={market.currency}
      exchange={market.exchange}
      riseRate={() => market.price.riseRate}
      marketNameOnTap={() => void marketNameOnTap(page)}
    >
      <TradeHeaderButton label={localized('K线')} icon={KLine} onTap={() => void navigateToKLinePage(page)} />
      {page.pageCategory !== 'lever' && (
        <TradeHeaderButton label="C2C" icon={C2C} onTap={() => void navigateToC2CPage('1')} />
      )}
      <TradeHeaderButton
        label={localized('更多功能')}
        icon={More}
        onTap={(button) => void moreIconOnTap(page, button)}
      />
    </TradeHeader>
  )
})

const noLevels = [] as const
const Handicap = observer(({ page }: Props) => (
  <WhileSeen>
    {() => {
      const { market } = page
      const { pair, book, marketDepth, currency, exchange } = market
      return (
        <TradeBook
          isOffline={page.isOffline}
          asks={book.value?.asks ?? noLevels}
          bids={book.value?.bids ?? noLevels}
          price={market.lastPrice}
          priceExtraView={<FiatPrice page={page} />}
          currency={currency}
          exchange={exchange}
          priceDecimal={pair.exchangeBixDian}
          amountDecimal={pair.numberBixDian}
          sideCount={page.pageCategory === 'lever' && page.entrustType === 'plan' ? 8 : 7}
          filterZero={false}
          marketDepth={marketDepth}
          selectedDepth={book.selectedDepth}
          marketDepthOnChange={(step) => marketDepthOnChange(page, step)}
          handicapItemOnTap={(level, offered) => handicapItemOnTap(page, level, offered)}
        />
      )
    }}
  </WhileSeen>
))

const FiatPrice = observer(({ page }: Props) => (
  <div className="font-medium text-12 text-gray02">≈ {fiatPrice(page.market.price)}</div>
))

/** A leap of a new coin's price has stopped its market for a while. */
const HaltedNote = observer(({ page }: Props) => {
  const { phase, pair } = page.market
  if (phase !== 'halted') return
  return (
    <p className="flex min-h-40 items-center gap-8 border-dark04 border-b px-15 py-8 text-12 text-dark06">
      <Warning className="size-16 shrink-0" />
      {localized('价格已经触发涨跌熔断，请${openTime}再来参加', {
        '${openTime}': QVDateUtils.getDateToString(pair.openTime),
      })}
    </p>
  )
})

/** Hides the book and the form until a new coin's market opens. */
const Opening = observer(({ page }: Props) => {
  const { phase, pair, currency, exchange } = page.market
  return phase === 'launch' && <QVCountDownView currency={currency} exchange={exchange} openTime={pair.openTime} />
})
