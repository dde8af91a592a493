import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { homeTabs } from 'qv_module_service/homeTabs'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { marketNameOf } from 'qv_trade_base/model/marketCoins'
import type { QVTransaction } from 'qv_transaction/QVTransaction'
import { type AreaType, areaOf } from '../model/areas'
import type { LiveContractPage } from '../stores/LiveContractPage'
import { QvDiffProvider } from '../stores/QvDiffProvider'
import { QvFuturesProvider } from '../stores/QvFuturesProvider'

// How others bring the user to a contract trading page. It may not have been opened yet: then it starts as they want.

interface Wanted {
  /** Without them the page keeps its market. */
  currency?: string
  exchange?: string
  side: 'buy' | 'sell'
  /** That of the competition has the markets of another one. The coin that pays tells the others. */
  area?: AreaType
}

interface Provider {
  tradeType: 'buy' | 'sell'
  livePage?: LiveContractPage
  startMarket?: string
  startArea?: AreaType
}

function prepare(provider: Provider, { currency, exchange, side, area }: Wanted): void {
  const { livePage } = provider
  provider.tradeType = side
  livePage?.changeTradeType(side === 'buy')
  livePage?.showPositions()
  if (!currency || !exchange) return
  const market = marketNameOf(currency, exchange)
  if (livePage) {
    livePage.changeMarket(market, area)
    return
  }
  provider.startMarket = market
  if (area) provider.startArea = area
}

/** The futures are a segment of the trading tab. */
export function navigateToFuturesPage(wanted: Wanted): void {
  const area = wanted.area ?? areaOf(`${wanted.currency}_${wanted.exchange}`)
  prepare(QvFuturesProvider.shareInstance, { ...wanted, area })
  QVModuleService.use<QVTransaction>('qv_transaction')?.showFutures()
}

export function navigateToDiffPage(wanted: Wanted): void {
  prepare(QvDiffProvider.shareInstance, wanted)
  homeTabs.chosen = 'diff'
  QVNavigator.popToRoot()
}
