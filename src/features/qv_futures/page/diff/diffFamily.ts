import { runInAction } from 'mobx'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { showSidebarPage } from 'qv_common/navigator/QVNavigator'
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
import { QVFuturesMarket } from '../futures/QVFuturesMarket'
import { orderPrice, unitMargin } from '../futures/QVFuturesPageDetector'
import { getDiffMarketChoicePage } from '../pickers'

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

  async open(_area, symbol = QvDiffProvider.shareInstance.defaultMarket) {
    const { currencyName, exchangeName } = marketCoins(symbol)
    const source = await openDiffMarket(currencyName, exchangeName)
    const info = {
      ...FuturesMarketModel.unknown(),
      symbol,
      sellerCurrencyName: source.currency,
      buyerCurrencyName: source.exchange,
    }
    QvDiffProvider.shareInstance.saveDefaultMarket(source.currency, source.exchange)
    return new QVFuturesMarket(diffFamily, source, info)
  },
  chooseMarket: () => showSidebarPage('DiffMarketChoicePage', getDiffMarketChoicePage()),
  caption: () => localized('差价合约'),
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
  followAccount: (page) =>
    page.whileVisible(
      () => [page.market, page.market.account, QVUserInfoManager.sharedInstance.isLogin],
      (market, _account, isLogin) => (isLogin ? every(3000, () => reloadAccount(market)) : undefined),
    ),
  reload: reloadAccount,
  setLeverage: ({ symbol }, leverage) => service.switchLevel(symbol, Number(leverage)),
  setMarginMode: ({ symbol }, mode) => service.switchMode(symbol, mode),

  tradable(page) {
    const { account, amountDecimal } = page.market
    const price = orderPrice(page)
    if (StringUtil.isZero(price) || !StringUtil.isNum(account.exchangeAvailable)) return
    const value = StringUtil.multiplyDecStr(account.exchangeAvailable, String(account.leverage))
    return StringUtil.withDecimal(StringUtil.divideDecStr(value, price), amountDecimal)
  },
  margin: unitMargin,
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
  async cancelAll({ market, entrustOrderType: filter }) {
    const { entrustList = [], planEntrustList = [], marginMode } = market.account
    const shown = [...(filter === 'plan' ? [] : entrustList), ...(filter === 'limited' ? [] : planEntrustList)]
    for (const { id } of shown) await service.cancelEntrust(id, marginMode)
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
    const { marketName: symbol, leverage: level, amount: quantity, avgPrice: price, margin } = position
    const kept = (await service.orderKeepCash({ symbol, level, quantity, price })) ?? '0'
    // A position always keeps some: none means that the request failed.
    const spare = StringUtil.isZero(kept) ? '0' : StringUtil.subtractDecStr(margin, kept)
    return {
      liquidatePrice: position.liquidatePrice,
      maxAdd: account.exchangeAvailable,
      maxSub: StringUtil.greaterThanDecStr(spare, '0') ? spare : '0',
    }
  },
  adjustMargin: (_, { id }, isAdd, amount) => service.adjustCash(isAdd, id, amount),
}

async function reloadAccount(market: QVFuturesMarket): Promise<void> {
  const { account, symbol } = market
  if (!QVUserInfoManager.sharedInstance.isLogin) return
  const info = await service.orderInfo(symbol)
  const marginMode = info ? (info.mode === 'isolated' ? 'isolated' : 'cross') : account.marginMode
  const [balance, orders, plans, positions] = await Promise.all([
    service.accountBalance(),
    service.limitEntrustList(marginMode),
    service.planEntrustList(marginMode),
    service.orderList(marginMode),
  ])
  runInAction(() => {
    account.failed = !(info && balance && orders && plans && positions)
    if (info) {
      Object.assign(account, { marginMode, leverage: info.level, isSet: true })
      QvDiffProvider.shareInstance.saveMarginMode(symbol, marginMode)
      QvDiffProvider.shareInstance.saveLeverage(info.level)
    }
    account.exchangeAvailable = balance ?? account.exchangeAvailable
    account.entrustList = orders ?? account.entrustList
    account.planEntrustList = plans ?? account.planEntrustList
    account.stopEntrustList = []
    account.positionsList = positions ?? account.positionsList
  })
}
