import { lightHaptic } from 'platform/device'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import type { PageCategory, QVEntrustType } from '../../model/constant'
import { QVTransactionProvider } from '../../stores/QVTransactionProvider'
import { priceOnArrival } from './input'
import { launchPhase } from './launch'
import { QVTransactionAccount, QVTransactionMarket, QVTransactionOrder } from './QVTransactionMarket'
import type { QVTransactionPageState } from './QVTransactionPageState'

/** The market of that name, or else the first one that the kind of account can trade. */
export const getEnableMarket = async (currency: string, exchange: string, category: TransactionCategory) =>
  (await QVTransPairsModelEx.getTransPairs(currency, exchange, { category })) ??
  (await QVTransPairsModelEx.getAllTransPairsByCategory(category))[0]

/** Stands in while no market is known, as on the very first start. */
export const unknownPair = (currencyType = 'BTC', exchangeType = 'DQ'): QVTransPairsModel =>
  QVTransPairsModel.fromJson({ currencyType, exchangeType })

/** Shows another market, and with a type the kind of account that it is traded with. */
export async function changeMarket(
  page: QVTransactionPageState,
  currency: string,
  exchange: string,
  { type }: { type?: TransactionCategory } = {},
): Promise<void> {
  const before = page.transCategory
  if (type && type !== before && type !== 'futures') showCategory(page, type === 'spot' ? 'spot' : 'lever')
  if (type === 'lever') page.leverType = 'isolated'
  if (type === 'crossLever') page.leverType = 'cross'
  // Where margin trading is not offered, its markets are traded with the spot account.
  const isOther = page.transCategory !== before
  if (!isOther && currency === page.market.currency && exchange === page.market.exchange) return
  const pair = await findMarket(page, currency, exchange)
  if (pair) showMarket(page, pair)
}

/** Shows another category. Its account may not trade the market shown: then the first one that it can. */
export async function changeCategory(page: QVTransactionPageState, category: PageCategory): Promise<void> {
  if (category === page.pageCategory) return
  showCategory(page, category)
  await changeToEnableMarket(page)
}

/** Begins anew with the account that the page now trades with, in the same market if it can. */
export async function changeToEnableMarket(page: QVTransactionPageState): Promise<void> {
  const { currency, exchange } = page.market
  renewAccount(page)
  const pair = await findMarket(page, currency, exchange)
  if (pair && (pair.currencyType !== currency || pair.exchangeType !== exchange)) showMarket(page, pair)
}

/** One that is not offered gives way to the first. */
function showCategory(page: QVTransactionPageState, category: PageCategory): void {
  const index = Math.max(0, page.categories.indexOf(category))
  page.pageCategory = page.categories[index] ?? 'spot'
  page.hasFutures ||= page.pageCategory === 'futures'
  page.categoryTabs.select(index)
  resetPageStyle(page)
}

/** Nothing when another market was asked for meanwhile. Before any is known, what was asked for stands in. */
async function findMarket(page: QVTransactionPageState, currency: string, exchange: string) {
  const wanted = {}
  page.wanted = wanted
  const pair = await getEnableMarket(currency, exchange, page.transCategory)
  return page.wanted === wanted ? (pair ?? unknownPair(currency, exchange)) : undefined
}

function showMarket(page: QVTransactionPageState, pair: QVTransPairsModel): void {
  const { isBuy } = page.market.order
  page.market = new QVTransactionMarket(pair, { category: page.transCategory, isBuy })
  // Its kind can't be changed there.
  if (QVTransPairsModel.isRocketMarket(pair)) page.entrustType = 'limit'
  if (page.market.isListed) saveDefault(pair)
}

const saveDefault = ({ currencyType, exchangeType }: QVTransPairsModel) =>
  QVTransactionProvider.shareInstance.saveDefaultMarket(currencyType, exchangeType)

/** The list of markets was fetched: decimals, merge steps and the times of a launch may be others. */
export async function updateTransPairs(page: QVTransactionPageState): Promise<void> {
  const { market } = page
  const pair = await QVTransPairsModelEx.getTransPairs(market.currency, market.exchange)
  if (!pair) {
    if (market.isListed) return
    // What stands in is no market after all.
    const { defaultCurrency, defaultExchange } = QVTransactionProvider.shareInstance
    const first = await getEnableMarket(defaultCurrency, defaultExchange, page.transCategory)
    if (first && page.market === market) showMarket(page, first)
    return
  }
  if (!market.isListed) saveDefault(pair)
  market.pair = pair
  market.phase = launchPhase(pair)
  const { marketDepth, book } = market
  if (marketDepth.length && !marketDepth.includes(book.selectedDepth)) market.book = market.bookOf(marketDepth[0])
}

/** Another user, or another kind of account. */
export function renewAccount(page: QVTransactionPageState): void {
  page.market.account = new QVTransactionAccount(page.transCategory)
}

/** Another user sees nothing of what the last one had, nor of the order that he was writing. */
export function changeUser(page: QVTransactionPageState, before?: string): void {
  renewAccount(page)
  // Who only signs in goes on with what they wrote.
  if (before) renewOrder(page, page.market.order.isBuy)
}

function renewOrder({ market }: QVTransactionPageState, isBuy: boolean): void {
  market.order = new QVTransactionOrder(isBuy)
  initializePriceValue(market)
}

export function changeTradeType(page: QVTransactionPageState, isBuy: boolean): void {
  if (isBuy === page.market.order.isBuy) return
  lightHaptic()
  renewOrder(page, isBuy)
}

export function changeEntrustType(page: QVTransactionPageState, type: QVEntrustType): void {
  page.entrustType = type
  resetPageStyle(page)
}

/** What the user has confirmed has to be confirmed anew. */
export function resetPageStyle({ market }: QVTransactionPageState): void {
  market.order.isCreateOrderOnConfirm = false
}

export function marketDepthOnChange({ market }: QVTransactionPageState, step: string): void {
  market.book = market.bookOf(step)
}

export function initializePriceValue(market: QVTransactionMarket): void {
  const { order, book, pair } = market
  if (!book.value || order.isPriceInitialized) return
  order.takeBestPrice(book.value, order.isBuy, pair.exchangeBixDian)
  priceOnArrival(market)
}
