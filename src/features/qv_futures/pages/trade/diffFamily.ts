import { reaction } from 'mobx'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { withLoading } from 'qv_common/network/withLoading'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { openDiffMarket } from '../../actions/diffMarkets'
import { chooseDiffMarket } from '../../actions/pickers'
import { localized } from '../../assets/localized'
import { DiffContractRemoteService as service } from '../../calls/DiffContractRemoteService'
import type { FuturesMarginMode } from '../../model/constant'
import { QvDiffProvider } from '../../stores/QvDiffProvider'
import type { ContractFamily } from './ContractFamily'
import { changeMarket } from './changes'
import { orderPrice, quantity } from './limits'
import type { PushedList } from './PushedList'
import { type QVFuturesAccount, QVFuturesMarket } from './QVFuturesMarket'
import type { QVFuturesPageState } from './QVFuturesPageState'

const types = { limit: 'limit', market: 'market', plan: 'trigger_limit', ioc: '3', maker: '4' } as const

const knownLimits = ({ account }: QVFuturesMarket, { liquidatePrice }: FuturesPositions) => ({
  liquidatePrice,
  maxAdd: account.exchangeAvailable,
})

/** The second contract: one account, no areas, no private socket. */
export const diffFamily: ContractFamily = {
  routeName: 'DiffPage',
  get provider() {
    return QvDiffProvider.shareInstance
  },
  entrustTypes: ['limit', 'market', 'plan'],
  filters: ['all', 'limited', 'plan'],
  isPerpetual: false,
  successCode: '0',

  async open(wanted) {
    const provider = QvDiffProvider.shareInstance
    const { symbols, defaultMarket, startMarket } = provider
    // Anyone may write a link to a market that there is not. Until the list is there, all are taken.
    const isOffered = (one: string) => !symbols.length || symbols.includes(one)
    if (wanted && !isOffered(wanted)) return
    const symbol = wanted ?? [startMarket, defaultMarket].find((one) => one && isOffered(one)) ?? symbols[0] ?? ''
    provider.startMarket = undefined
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
    if (symbols.includes(symbol)) provider.saveDefaultMarket(source.currency, source.exchange)
    return new QVFuturesMarket(diffFamily, source, info)
  },
  chooseMarket: chooseDiffMarket,
  caption: () => localized('差价合约'),
  formDigits: ({ symbol }) => QvDiffProvider.shareInstance.known[symbol],
  book: (source) => source.book(),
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
    // The page may be there before the list of markets is.
    const keepListed = (symbols: readonly string[]) => {
      const { symbol, currency, exchange } = page.market
      if (symbols.includes(symbol)) QvDiffProvider.shareInstance.saveDefaultMarket(currency, exchange)
      else if (symbols.length) void changeMarket(page, undefined)
    }
    page.own(reaction(() => QvDiffProvider.shareInstance.symbols, keepListed))
    const follow = (period: number, load: (market: QVFuturesMarket) => Promise<unknown>) =>
      page.whileVisible(
        () => [page.market, page.market.account, QVUserInfoManager.sharedInstance.isLogin],
        (market, _account, isLogin) => (isLogin ? every(period, () => load(market)) : undefined),
      )
    // Its positions come with their profits, and no socket tells of them.
    follow(500, reloadPositions)
    follow(3000, reloadAccount)
    follow(500, () => reloadKeepCash(page))
  },
  reload: reloadAccount,
  reloadSettings,
  async maxLeverage({ symbol }) {
    const provider = QvDiffProvider.shareInstance
    const known = provider.known[symbol] ?? (await withLoading(true, () => provider.askInfo(symbol)))
    return known?.maxLeverage ?? 100
  },
  setLeverage: ({ symbol }, leverage) => service.switchLevel(symbol, Number(leverage)),
  setMarginMode: ({ symbol }, mode) => service.switchMode(symbol, mode),

  tradable(page, { isLong }) {
    const { account, digits, currentPrice } = page.market
    if (!digits) return
    const written = orderPrice(page)
    // A sale below the market's price is filled at the market's, and takes as much.
    const price = !isLong && StringUtil.greaterThanDecStr(currentPrice, written) ? currentPrice : written
    if (StringUtil.isZero(price) || !account.isSet || !StringUtil.isNum(account.exchangeAvailable)) return
    const value = StringUtil.multiplyDecStr(account.exchangeAvailable, String(account.leverage))
    return StringUtil.withDecimal(StringUtil.divideDecStr(value, price), digits.amountDecimal)
  },
  margin(page) {
    const { order, priceDecimal } = page.market
    if (StringUtil.isZero(order.amountInputController.text)) return '0.00'
    // What another order takes must not stand there until the exchange is asked again.
    return order.keepCashOf === writtenOrder(page) ? StringUtil.withDecimal(order.keepCash, priceDecimal) : '--'
  },
  place: ({ market, entrustType, side, amount, price, triggerPrice }) =>
    service.order({
      symbol: market.symbol,
      type: types[entrustType],
      margin: market.account.marginMode,
      direction: side === 'oneway_long' ? 'rise' : 'fall',
      offset: 'open',
      quantity: amount,
      price,
      trigger_price: triggerPrice,
    }),
  cancel: (_, { id, mode = 'cross' }) => service.cancelEntrust(id, mode),
  /** What the filter shows is of all markets and both margin modes, and each is cancelled apart. */
  cancelAll({ account }, filter) {
    const limits = (filter !== 'plan' && account.orders.rows) || []
    const plans = (filter !== 'limited' && account.plans.rows) || []
    const calls = modes.flatMap((mode) => {
      const ofMode = (order: { mode?: FuturesMarginMode }) => order.mode === mode
      const limited = new Set(limits.filter(ofMode).map(({ marketName }) => marketName))
      const planned = new Set(plans.filter(ofMode).map((plan) => plan.symbol))
      return [
        ...[...limited].map((symbol) => service.cancelAllEntrust(mode, symbol, 'limit')),
        ...[...planned].map((symbol) => service.cancelAllEntrust(mode, symbol, 'trigger')),
      ]
    })
    return Promise.all(calls)
  },
  closeAll: async (_, mode) => [await service.closeAllOrder(mode === 'isolated' ? mode : 'cross')],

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
  digits: (_, symbol) => QvDiffProvider.shareInstance.known[symbol],
  knownLimits,
  async marginLimits(market, position) {
    const { marketName: symbol, leverage: level, amount: quantity, avgPrice: price, margin, unrealizedPnl } = position
    const kept = await service.orderKeepCash({ symbol, level, quantity, price })
    // Without what is lost so far, or the position would be closed by force at once.
    const left = unrealizedPnl.startsWith('-') ? StringUtil.addDecStr(margin, unrealizedPnl) : margin
    const spare = StringUtil.subtractDecStr(left, kept ?? '')
    // A position always keeps some.
    return {
      ...knownLimits(market, position),
      maxSub: !kept || StringUtil.isZero(kept) ? '--' : StringUtil.greaterThanDecStr(spare, '0') ? spare : '0',
    }
  },
  adjustMargin: (_, { id }, isAdd, amount) => service.adjustCash(isAdd, id, amount),
}

const modes = ['isolated', 'cross'] as const

/** Each margin mode has a list of its own. Of one that does not come the rows stay, and the other one is shown. */
async function loadBoth<T extends { mode?: string }>(
  list: PushedList<T>,
  ask: (mode: FuturesMarginMode) => Promise<readonly NoInfer<T>[] | undefined>,
): Promise<boolean> {
  let isWhole = false
  const load = async () => {
    const answers = await Promise.all(modes.map(ask))
    isWhole = !answers.includes(undefined)
    const rows = modes.flatMap((mode, at) => {
      const kept = () => list.rows?.filter((row) => row.mode === mode) ?? []
      return answers[at]?.map((row) => ({ ...row, mode })) ?? kept()
    })
    // None in one mode is not none at all while nothing is known of the other.
    const tells = isWhole || rows.length || list.rows
    return tells && answers.some((answer) => answer) ? rows : undefined
  }
  return list.load(load, () => isWhole)
}

const reloadPositions = ({ account }: QVFuturesMarket) => loadBoth(account.positions, service.orderList)

function reloadSettings({ symbol }: QVFuturesMarket, account: QVFuturesAccount): Promise<boolean> {
  return account.settings.load(
    () => service.orderInfo(symbol),
    ({ mode, level }) => {
      const marginMode = mode === 'isolated' ? 'isolated' : 'cross'
      Object.assign(account, { marginMode, leverage: level, isSet: true })
      QvDiffProvider.shareInstance.saveMarginMode(symbol, marginMode)
      QvDiffProvider.shareInstance.saveLeverage(level)
    },
  )
}

async function reloadAccount(market: QVFuturesMarket): Promise<void> {
  if (!QVUserInfoManager.sharedInstance.isLogin) return
  const { account, exchange } = market
  const haveCome = await Promise.all([
    reloadSettings(market, account),
    reloadPositions(market),
    loadBoth(account.orders, service.limitEntrustList),
    loadBoth(account.plans, service.planEntrustList),
    account.stops.load(async () => []),
    account.assets.load(async () => {
      const free = await service.accountBalance()
      return free ? [{ currencyName: exchange, crossWalletBalance: free, availableBalance: free }] : undefined
    }),
  ])
  account.failed = haveCome.includes(false)
}

/** What tells one order being written from another. The price of a market order moves by itself. */
const writtenOrder = ({ market: { order, account }, entrustType, isAmountUseCurrency }: QVFuturesPageState): string =>
  [
    order.amountInputController.text,
    isAmountUseCurrency,
    entrustType === 'market' || order.priceInputController.text,
    account.leverage,
  ].join()

/** What the order being written would take. */
async function reloadKeepCash(page: QVFuturesPageState): Promise<void> {
  const { symbol, account, order } = page.market
  const [amount, price] = [quantity(page, { isLong: page.isBuy, isOpen: true }), orderPrice(page)]
  if (StringUtil.isZero(amount) || StringUtil.isZero(price)) return
  const written = writtenOrder(page)
  const terms = { symbol, level: String(account.leverage), quantity: amount, price }
  const cash = await service.orderKeepCash(terms)
  if (cash) Object.assign(order, { keepCash: cash, keepCashOf: written })
}
