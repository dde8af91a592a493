import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { homeTabs } from 'qv_module_service/homeTabs'
import { QVModuleService } from 'qv_module_service/QVModuleService'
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
}

function prepare(
  provider: Provider,
  { currency, exchange, side, area }: Wanted,
  keep: (...market: [string, string]) => void,
) {
  const { livePage } = provider
  provider.tradeType = side
  livePage?.changeTradeType(side === 'buy')
  livePage?.showPositions()
  if (!currency || !exchange) return
  const market = [currency.toUpperCase(), exchange.toUpperCase()] as [string, string]
  if (livePage) livePage.changeMarket(market.join('_'), area)
  else keep(...market)
}

/** The futures are a segment of the trading tab. */
export function navigateToFuturesPage(wanted: Wanted): void {
  const provider = QvFuturesProvider.shareInstance
  const area = wanted.area ?? areaOf(`${wanted.currency}_${wanted.exchange}`)
  prepare(provider, { ...wanted, area }, (...market) => {
    provider.startArea = area
    provider.startMarket = market.join('_')
  })
  QVModuleService.use<QVTransaction>('qv_transaction')?.showFutures()
}

export function navigateToDiffPage(wanted: Wanted): void {
  const provider = QvDiffProvider.shareInstance
  prepare(provider, wanted, (...market) => {
    provider.startMarket = market.join('_')
  })
  homeTabs.chosen = 'diff'
  QVNavigator.popToRoot()
}
