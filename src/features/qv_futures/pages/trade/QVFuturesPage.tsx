import { observer } from 'mobx-react-lite'
import { closeKeyboardOnDrag } from 'platform/keyboard'
import { page } from 'platform/PageState'
import { WhileSeen } from 'platform/WhileSeen'
import { LoadingView } from 'qv_common/widgets/CommonStatusView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { FormHold } from 'qv_trade_base/widgets/FormHold'
import { OfflineNote } from 'qv_trade_base/widgets/OfflineNote'
import { TradeBook } from 'qv_trade_base/widgets/TradeBook'
import { type ReactNode, useDeferredValue } from 'react'
import { marketDepthOnChange } from './changes'
import { EntrustHeader, EntrustList } from './EntrustList'
import { handicapItemOnTap } from './input'
import { Areas, MarketHeader, Settings } from './MarketHeader'
import { showTagPriceInfo } from './menu'
import type { QVFuturesMarket } from './QVFuturesMarket'
import { QVFuturesPageState } from './QVFuturesPageState'
import { TradeArea } from './TradeArea'

/** The trading page of a contract family, opened on a market. */
export const QVFuturesPage = page(
  ({ market }: { market: QVFuturesMarket }) => new QVFuturesPageState(market),
  (page) => (
    <div className="flex h-full flex-col bg-dark02 text-white02" onTouchMove={closeKeyboardOnDrag}>
      <QVESmartRefresher onRefresh={() => page.reloadAllData()} className="min-h-0 flex-1">
        <MarketHeader page={page} />
        <div className="relative">
          <Areas page={page} />
          <Settings page={page} />
          <div className="grid grid-cols-2 gap-12 px-15 pt-6 pb-16">
            <Later>{() => <Handicap page={page} />}</Later>
            <TradeArea page={page} />
          </div>
          <FormHold taps={page.taps} />
        </div>
        <div className="h-8 bg-dark01" />
        <Later>
          {() => (
            <>
              <EntrustHeader page={page} />
              <EntrustList page={page} />
            </>
          )}
        </Later>
      </QVESmartRefresher>
      <Offline page={page} />
    </div>
  ),
)

interface Props {
  page: QVFuturesPageState
}

/** Comes when the rest stands: on a slow phone the form need not wait for the order book and the lists. */
const Later = observer(({ children }: { children: () => ReactNode }) =>
  useDeferredValue(true, false) ? children() : <div />,
)

const Offline = observer(({ page }: Props) => <OfflineNote isOffline={page.isOffline} />)

const noLevels = [] as const

/** As many rows as the form beside them is high. */
function sideCount({ family, isOneWay, entrustType, isBuy }: QVFuturesPageState): number {
  const base = !family.isPerpetual ? 8 : isOneWay ? 7 : isBuy ? 9 : 8
  return base + (entrustType === 'plan' ? 1 : 0)
}

const Handicap = observer(({ page }: Props) => (
  <WhileSeen>
    {() => {
      const { book, source, currency, exchange, currentPrice, before } = page.market
      const shown = book.value ?? before?.book
      const price = currentPrice === '--' && before ? before.price : currentPrice
      if (!shown && price === '--') return <LoadingView />
      return (
        <TradeBook
          isOffline={page.isOffline || !book.value}
          asks={shown?.asks ?? noLevels}
          bids={shown?.bids ?? noLevels}
          price={price}
          priceExtraView={<TagPrice page={page} />}
          currency={currency}
          exchange={exchange}
          priceDecimal={8}
          amountDecimal={8}
          sideCount={sideCount(page)}
          isAmountUseCurrency={page.isAmountUseCurrency}
          marketDepth={source.marketDepth}
          selectedDepth={book.selectedDepth}
          marketDepthOnChange={(step) => marketDepthOnChange(page, step)}
          handicapItemOnTap={(level, offered) => handicapItemOnTap(page, level, offered)}
        />
      )
    }}
  </WhileSeen>
))

const TagPrice = observer(({ page }: Props) => (
  <button
    type="button"
    className="relative text-12 text-gray02 tabular-nums underline decoration-dashed underline-offset-2 after:absolute after:-inset-x-8 after:-top-12 after:-bottom-6"
    onClick={() => void showTagPriceInfo()}
  >
    {page.market.markPrice.value ?? page.market.before?.tagPrice ?? '--'}
  </button>
))
