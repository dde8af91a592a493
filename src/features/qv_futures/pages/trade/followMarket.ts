import { reaction } from 'mobx'
import { watchNetwork } from 'platform/network'
import { every } from 'platform/timer'
import type { Live } from 'qv_common/websocket/Live'
import { FuturesMarginOpenEx } from 'qv_trade_base/utils/futures_database_api'
import { QvFuturesProvider } from '../../stores/QvFuturesProvider'
import { initializePriceValue } from './changes'
import type { QVFuturesPageState } from './QVFuturesPageState'

/** Keeps the market's data current while the page is in view. */
export function followMarket(page: QVFuturesPageState): void {
  // The socket tells of the futures alone, whose prices are not those of the second contract.
  const follow = (live: Pick<Live<unknown>, 'follow' | 'load'>) =>
    page.family.isPerpetual ? live.follow() : every(500, () => live.load())
  // The sockets tell of one area alone, and the chart page may have turned them to another.
  page.whileVisible(
    () => [page.market.areaType],
    (areaType) => {
      QvFuturesProvider.shareInstance.areaType = areaType
    },
  )
  page.whileVisible(
    () => [page.market],
    ({ source, symbol }) => source.prices.follow({ symbols: [symbol] }),
  )
  page.whileVisible(
    () => [page.market],
    ({ markPrice }) => follow(markPrice),
  )
  // It comes with those of all markets, and only says what a margin in the traded coin is worth.
  page.whileVisible(
    () => [page.market, page.market.account.marginCoins.includes(page.market.currency)],
    ({ spotPrice }, isNeeded) => (isNeeded ? spotPrice.follow() : undefined),
  )
  page.whileVisible(
    () => [page.market.book],
    (book) => follow(book),
  )
  page.own(
    reaction(
      () => page.market.digits && page.market.book.value,
      () => initializePriceValue(page),
    ),
  )
  // The socket notices a lost network much later.
  page.own(watchNetwork(() => void page.market.book.load()))
  // On the very first start the tiers come after the page.
  page.whileVisible(
    () => [page.market, QvFuturesProvider.shareInstance.loadedTables],
    (market, _loaded) => {
      void FuturesMarginOpenEx.getAllByMarketId(market.info.id).then((tiers) => {
        market.marginOpenList = tiers
      })
    },
  )
}
