import { watchNetwork } from 'platform/network'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
import { QVWSDepthGeneralChannel, QVWSSingleTickerChannel } from 'qv_common/websocket/channels'
import { followChannel } from 'qv_common/websocket/followChannel'
import { SpotWebSocketService } from 'qv_common/websocket/SpotWebSocketService'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import { QVTickerDataModel } from 'qv_trade_base/model/QVTickerDataModel'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { requestDepthData, requestTickerData } from '../../common/RemoteService'
import { requestEntrustDataByMarket, requestEntrustPlanDataByMarket } from '../../common/RemoteServiceEntrust'
import { launchPhase } from './launch'
import type { QVTransactionAccount, QVTransactionBook, QVTransactionMarket } from './QVTransactionMarket'
import { requestMarginAvailable } from './QVTransactionPageLeverOrder'
import type { QVTransactionPageState } from './QVTransactionPageState'
import { initializePriceValue } from './QVTransactionPageStatusChange'

/** Keeps the market's data current while the page is in view. */
export function followMarket(page: QVTransactionPageState): void {
  followChannel(
    page,
    () => [page.market],
    (market) => ({
      channel: QVWSSingleTickerChannel(market.currency, market.exchange),
      receive: ({ D }) => showTicker(market, QVTickerDataModel.fromWSJson(D)),
      poll: () => reloadTickerData(market),
    }),
  )
  followChannel(
    page,
    () => [page.market, page.market.book],
    (market, book) => ({
      channel: QVWSDepthGeneralChannel(market.currency, book.selectedDepth, market.exchange),
      receive: (frame) => {
        page.isOffline = false
        refreshDepthData(market, book, QVDepthModel.fromWSJson(frame))
      },
      poll: () => askForBook(page, market, book),
    }),
  )
  // A quiet market's next frame may take its time.
  page.whileVisible(
    () => [page.market, page.market.book, SpotWebSocketService.isOpen],
    (market, book, isOpen) => {
      if (!isOpen) return
      if (!book.depthModel || page.isOffline) void askForBook(page, market, book)
      if (!market.tickerModel) void reloadTickerData(market)
    },
  )
  // The socket notices a lost network much later.
  page.own(
    watchNetwork((isOnline) => {
      page.isOffline = true
      if (isOnline) void askForBook(page, page.market, page.market.book)
    }),
  )
  page.whileVisible(
    () => [page.market, page.market.pair.rocketLastEndTime > Date.now()],
    (market, isLaunched) => (isLaunched ? every(1000, () => updatePhase(market)) : undefined),
  )
  page.whileVisible(
    () => [page.market],
    (market) => void reloadHotChat(market),
  )
}

/** Keeps the user's balances and orders current: they change by themselves only while orders are open. */
export function followAccount(page: QVTransactionPageState): void {
  page.whileVisible(
    () => [page.market, page.market.account, QVUserInfoManager.sharedInstance.isLogin],
    (market, account, isLogin) => {
      if (!isLogin) return
      account.isKnown = false
      return every(3000, () => {
        const waits = account.limitEntrustCount + account.planEntrustCount > 0
        return waits || !account.isKnown ? reloadAccount(market, account) : undefined
      })
    },
  )
}

export async function reloadTickerData(market: QVTransactionMarket): Promise<void> {
  const [ticker] = (await requestTickerData(market)) ?? []
  if (ticker) showTicker(market, ticker)
}

function showTicker(market: QVTransactionMarket, ticker: QVTickerDataModel): void {
  market.tickerModel = ticker
  void showFiatPrice(market, ticker)
}

async function showFiatPrice(market: QVTransactionMarket, { dollar, lastRmb }: QVTickerDataModel): Promise<void> {
  const inYuan = QVTransactionConfig.shareInstance.legalType === 'cny'
  const { getToCny, getToUsd } = QVExchangeRateManager
  market.fiatPrice = (await (inYuan ? getToCny(lastRmb || 0) : getToUsd(dollar || 0))) ?? '--'
}

/** The answer also tells whether the exchange can be reached. */
async function askForBook(page: QVTransactionPageState, market: QVTransactionMarket, book: QVTransactionBook) {
  page.isOffline = !(await reloadDepthData(market, book))
}

/** Tells whether a book has come. */
export async function reloadDepthData(market: QVTransactionMarket, book: QVTransactionBook): Promise<boolean> {
  const model = await requestDepthData(market.currency, book.selectedDepth, market.exchange)
  if (model) refreshDepthData(market, book, model)
  return !!model
}

function refreshDepthData(market: QVTransactionMarket, book: QVTransactionBook, model: QVDepthModel): void {
  book.depthModel = model
  if (market.book === book) initializePriceValue(market)
}

function updatePhase(market: QVTransactionMarket): void {
  market.phase = launchPhase(market.pair)
}

async function reloadHotChat(market: QVTransactionMarket): Promise<void> {
  try {
    const id = await QVModuleService.invoke('qv_parley', 'getCurrencyHotChatId', market.currency)
    market.hotChatId = id || '-1'
  } catch (error) {
    console.warn(`The chat room of ${market.currency} is not known. ${error}`)
  }
}

/** The market, and what the user has in it. Ends when all answers are there, and tells whether all came. */
export async function reloadAllData(page: QVTransactionPageState): Promise<boolean> {
  const { market } = page
  const [hasBook] = await Promise.all([
    reloadDepthData(market, market.book),
    reloadTickerData(market),
    reloadUserData(page),
  ])
  return hasBook
}

export async function reloadUserData({ market }: QVTransactionPageState): Promise<void> {
  if (QVUserInfoManager.sharedInstance.isLogin) await reloadAccount(market, market.account)
}

async function reloadAccount(market: QVTransactionMarket, account: QVTransactionAccount): Promise<void> {
  account.asked++
  const turn = account.asked
  const { category } = account
  const [available, limit, plan] = await Promise.all([
    category === 'spot' ? requestAvailable(market) : requestMarginAvailable(market, account),
    requestEntrustDataByMarket(category, market),
    requestEntrustPlanDataByMarket(category, market),
  ])
  if (turn < account.shown) return
  account.shown = turn
  account.isKnown = !!(available && limit && plan)
  if (available) Object.assign(account, available)
  if (limit?.data) {
    account.limitEntrustList = limit.data
    account.limitEntrustCount = limit.noTradeCount ?? limit.data.length
  }
  if (plan?.data) {
    account.planEntrustList = plan.data
    account.planEntrustCount = plan.noTradeCount ?? plan.data.length
  }
}

/** The free amounts of the market's coins; nothing on a failure. */
async function requestAvailable({ currency, exchange }: QVTransactionMarket) {
  const coins: Record<string, { available?: string }> =
    (await QVModuleService.invoke('qv_finance', 'getSpotCurrencyInfo', [currency, exchange])) ?? {}
  if (!coins[currency] && !coins[exchange]) return
  return {
    currencyAvailable: coins[currency]?.available ?? '--',
    exchangeAvailable: coins[exchange]?.available ?? '--',
  }
}
