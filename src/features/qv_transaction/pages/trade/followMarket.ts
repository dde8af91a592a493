import { reaction } from 'mobx'
import { watchNetwork } from 'platform/network'
import { every } from 'platform/timer'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { requestHotChatId } from '../../calls/hotChat'
import { initializePriceValue } from './changes'
import { launchPhase } from './launch'
import type { QVTransactionMarket } from './QVTransactionMarket'
import type { QVTransactionPageState } from './QVTransactionPageState'

/** Keeps the market's data current while the page is in view. */
export function followMarket(page: QVTransactionPageState): void {
  page.whileTrading(
    () => [page.market.symbol],
    (symbol) => spotPrices().follow({ symbols: [symbol] }),
  )
  page.whileTrading(
    () => [page.market.book],
    (book) => book.follow(),
  )
  page.own(
    reaction(
      () => page.market.book.value,
      () => initializePriceValue(page.market),
    ),
  )
  // The socket notices a lost network much later.
  page.own(watchNetwork(() => void page.market.book.load()))
  page.whileTrading(
    () => [page.market, page.market.pair.rocketLastEndTime > Date.now()],
    (market, isLaunched) => (isLaunched ? every(1000, () => updatePhase(market)) : undefined),
  )
  page.whileTrading(
    () => [page.market],
    (market) => void reloadHotChat(market),
  )
}

function updatePhase(market: QVTransactionMarket): void {
  market.phase = launchPhase(market.pair)
}

async function reloadHotChat(market: QVTransactionMarket): Promise<void> {
  market.hotChatId = await requestHotChatId(market.currency)
}
