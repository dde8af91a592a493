import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { DiffContractRemoteService as service } from '../../common/DiffContractRemoteService'
import { DiffMarketRemoteService } from '../../common/DiffMarketRemoteService'
import { localized } from '../../common/localized'
import { QvDiffProvider } from '../../common/QvDiffProvider'
import { openDiffMarket } from '../../data/diffMarkets'
import type { ContractFamily } from '../futures/ContractFamily'
import { type QVFuturesAccount, QVFuturesMarket } from '../futures/QVFuturesMarket'
import { orderPrice, quantity } from '../futures/QVFuturesPageDetector'
import type { QVFuturesPageState } from '../futures/QVFuturesPageState'
import { chooseDiffMarket } from '../pickers'

const types = { limit: 'limit', market: 'market', plan: 'trigger_limit', ioc: '3', maker: '4' } as const

/** The second contract: one account, no areas, no private socket. */
export const diffFamily: ContractFamily = {
  routeName: 'DiffPage',
  get provider() {
    return QvDiffProvider.shareInstance
  },
  entrustTypes: ['limit', 'market', 'plan'],
  filters: ['all', 'limited', 'plan'],
  hasModes: false,
  successCode: '0',

  async open(wanted) {
    const { symbols, defaultMarket } = QvDiffProvider.shareInstance
    // Anyone may write a link to a market that there is not. Until the list is there, all are taken.
    const isOffered = (one: string) => !symbols.length || symbols.includes(one)
    if (wanted && !isOffered(wanted)) return
    const symbol = wanted ?? (isOffered(defaultMarket) ? defaultMarket : (symbols[0] ?? defaultMarket))
    const { currencyName, exchangeName } = marketCoins(symbol)
    const source = await openDiffMarket(currencyName, exchangeName)
    const info = {
      ...FuturesMarketModel.unknown(),
      // Else the tiers of a futures market would hold here.
      id: '',
      symbol,
      sellerCurrencyName: source.currency,
      buyerCurrencyName: source.exchange,
    }
    QvDiffProvider.shareInstance.saveDefaultMarket(source.currency, source.exchange)
    return new QVFuturesMarket(diffFamily, source, info)
  },
  chooseMarket: chooseDiffMarket,
  caption: () => localized('差价合约'),
  /** The best one that is asked. */
  lastPrice: ({ book }) => (book.value?.asks[0] ? StringUtil.convertAsOrigin2(String(book.value.asks[0].price)) : '--'),
  spotPrice: () => ({ ask: async () => '--' }),
  funding: async ({ symbol }) => {
    const reply = await service.funding(symbol)
    return reply && { fundingRate: reply.fundingRate, next: Number(reply.nextTime) * 1000 }
  },

  remembered({ symbol }) {
    const provider = QvDiffProvider.shareInstance
    return {
      leverage: provider.getLeverage(),
      marginMode: provider.getMarginMode(symbol) === 'isolated' ? 'isolated' : 'cross',
      positionMode: 'oneway',
    }
  },
  followAccount(page) {
    const follow = (period: number, load: (market: QVFuturesMarket) => Promise<void>) =>
      page.whileVisible(
        () => [page.market, page.market.account, QVUserInfoManager.sharedInstance.isLogin],
        (market, _account, isLogin) => (isLogin ? every(period, () => load(market)) : undefined),
      )
    // Its positions come with their profits, and no socket tells of them.
    follow(500, reloadPositions)
    follow(3000, reloadAccount)
    follow(500, (market) => reloadKeepCash(page, market))
  },
  async reload(market) {
    if (!QVUserInfoManager.sharedInstance.isLogin) return
    await reloadAccount(market)
    await reloadPositions(market)
  },
  reloadSettings,
  maxLeverage: async ({ symbol }) => (await DiffMarketRemoteService.symbolInfo(symbol))?.maxLeverage ?? 100,
  setLeverage: ({ symbol }, leverage) => service.switchLevel(symbol, Number(leverage)),
  setMarginMode: ({ symbol }, mode) => service.switchMode(symbol, mode),

  tradable(page, { isLong }) {
    const { account, amountDecimal, currentPrice } = page.market
    const written = orderPrice(page)
    // A sale below the market's price is filled at the market's, and takes as much.
    const price = !isLong && StringUtil.greaterThanDecStr(currentPrice, written) ? currentPrice : written
    if (StringUtil.isZero(price) || !account.isSet || !StringUtil.isNum(account.exchangeAvailable)) return
    const value = StringUtil.multiplyDecStr(account.exchangeAvailable, String(account.leverage))
    return StringUtil.withDecimal(StringUtil.divideDecStr(value, price), amountDecimal)
  },
  margin({ market: { order, priceDecimal } }) {
    // What another amount takes must not stand there until the exchange is asked again.
    const isCurrent = order.keepCashOf === order.amountInputController.text
    return (isCurrent && StringUtil.withDecimal(order.keepCash, priceDecimal)) || '--'
  },
  place: ({ market, entrustType }, { button, amount, price, triggerPrice }) =>
    service.order({
      symbol: market.symbol,
      type: types[entrustType],
      margin: market.account.marginMode,
      direction: button.isLong ? 'rise' : 'fall',
      offset: 'open',
      quantity: amount,
      price,
      trigger_price: triggerPrice,
    }),
  cancel: ({ account }, { id }) => service.cancelEntrust(id, account.marginMode),
  /** What the filter shows is of all markets, and each is cancelled apart. */
  async cancelAll({ market, entrustOrderType: filter }) {
    const { entrustList = [], planEntrustList = [], marginMode } = market.account
    const limits = filter === 'plan' ? [] : entrustList.map(({ marketName }) => marketName)
    const plans = filter === 'limited' ? [] : planEntrustList.map(({ symbol }) => symbol)
    for (const symbol of new Set(limits)) await service.cancelAllEntrust(marginMode, symbol, 'limit')
    for (const symbol of new Set(plans)) await service.cancelAllEntrust(marginMode, symbol, 'trigger')
  },
  closeAll: ({ account }) => service.closeAllOrder(account.marginMode),

  closeTypes: ['limit', 'market'],
  closeType: 'market',
  close: (_, position, { type, price, amount }) =>
    service.order({
      symbol: position.marketName,
      type: type === 'limit' ? 'limit' : 'market',
      margin: position.mode === 'isolated' ? 'isolated' : 'cross',
      direction: FuturesPositions.isShort(position) ? 'fall' : 'rise',
      offset: 'close',
      quantity: amount,
      price,
    }),
  digits: (symbol) => DiffMarketRemoteService.symbolInfo(symbol),
  async marginLimits({ account }, position) {
    const { marketName: symbol, leverage: level, amount: quantity, avgPrice: price, margin, unrealizedPnl } = position
    const kept = await service.orderKeepCash({ symbol, level, quantity, price })
    // Without what is lost so far, or the position would be closed by force at once.
    const left = unrealizedPnl.startsWith('-') ? StringUtil.addDecStr(margin, unrealizedPnl) : margin
    const spare = StringUtil.subtractDecStr(left, kept ?? '')
    return {
      liquidatePrice: position.liquidatePrice,
      maxAdd: account.exchangeAvailable,
      // A position always keeps some.
      maxSub: !kept || StringUtil.isZero(kept) ? '--' : StringUtil.greaterThanDecStr(spare, '0') ? spare : '0',
    }
  },
  adjustMargin: (_, { id }, isAdd, amount) => service.adjustCash(isAdd, id, amount),
}

/** They are those of one margin mode. */
async function reloadPositions(market: QVFuturesMarket): Promise<void> {
  const { account } = market
  if (!account.isSet) await reloadSettings(market, account)
  const hasCome = await account.positions.load(() => service.orderList(account.marginMode))
  account.failed = !account.isSet || !hasCome
}

async function reloadSettings({ symbol }: QVFuturesMarket, account: QVFuturesAccount): Promise<boolean> {
  const info = await service.orderInfo(symbol)
  if (!info) return false
  const marginMode = info.mode === 'isolated' ? 'isolated' : 'cross'
  Object.assign(account, { marginMode, leverage: info.level, isSet: true })
  QvDiffProvider.shareInstance.saveMarginMode(symbol, marginMode)
  QvDiffProvider.shareInstance.saveLeverage(info.level)
  return true
}

async function reloadAccount(market: QVFuturesMarket): Promise<void> {
  const { account, exchange } = market
  await reloadSettings(market, account)
  const [plans] = await Promise.all([
    service.planEntrustList(account.marginMode),
    account.orders.load(() => service.limitEntrustList(account.marginMode)),
    account.assets.load(async () => {
      const free = await service.accountBalance()
      return free ? [{ currencyName: exchange, crossWalletBalance: free, availableBalance: free }] : undefined
    }),
  ])
  account.planEntrustList = plans ?? account.planEntrustList
  account.stopEntrustList = []
}

/** What the order being written would take. */
async function reloadKeepCash(page: QVFuturesPageState, { symbol, account, order }: QVFuturesMarket): Promise<void> {
  const amount = quantity(page, { isLong: page.isBuy, isOpen: true })
  const isNone = StringUtil.isZero(amount)
  const { text } = order.amountInputController
  // What another amount takes must not stand there while the exchange is asked.
  if (isNone || text !== order.keepCashOf) order.keepCash = isNone ? '0.00' : ''
  order.keepCashOf = text
  if (isNone) return
  const terms = { symbol, level: String(account.leverage), quantity: amount, price: orderPrice(page) }
  const cash = await service.orderKeepCash(terms)
  // The quantity of a value follows the price: only what the user wrote tells whether this is still the same order.
  if (cash && text === order.amountInputController.text) order.keepCash = cash
}
