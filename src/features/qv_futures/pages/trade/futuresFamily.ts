import { commonLocalized } from 'qv_common/common/commonLocalized'
import { noOtherUser, sameUser } from 'qv_common/model/currentUser'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { sayNotSent } from 'qv_trade_base/utils/OrderTaps'
import { openFuturesMarket } from '../../actions/futuresMarkets'
import { chooseFuturesMarket } from '../../actions/pickers'
import { localized } from '../../assets/localized'
import { getFundingRate, getWhiteList } from '../../calls/FuturesConfigRemoteService'
import { FuturesPositionsRemoteService } from '../../calls/FuturesPositionsRemoteService'
import { FuturesSettingRemoteService } from '../../calls/FuturesSettingRemoteService'
import { FuturesTradeRemoteService as trade } from '../../calls/FuturesTradeRemoteService'
import { type AreaType, areaOf, areas } from '../../model/areas'
import {
  actionOf,
  areaTypeText,
  closeActionOf,
  entrustOrderTypeList,
  entrustTypeList,
  FuturesSide,
  marginModeCodes,
  marginModeOf,
  positionModeOf,
} from '../../model/constant'
import { timeOf } from '../../model/countDown'
import { contractNews, spotPriceFeed } from '../../stores/contractFeeds'
import { QvFuturesProvider } from '../../stores/QvFuturesProvider'
import type { ContractFamily } from './ContractFamily'
import { openMargin, orderPrice, tradable } from './limits'
import { QVFuturesMarket } from './QVFuturesMarket'
import { followAccount, reloadAccount, reloadSettings } from './reload'

const { isZero } = StringUtil

/** A market of the list, or nothing. */
async function openMarket(area: AreaType, symbol: string): Promise<QVFuturesMarket | undefined> {
  const { currencyName, exchangeName } = marketCoins(symbol)
  const [info, source] = await Promise.all([
    FuturesMarketModelEx.getMarketPairs(symbol, { isWhite: 1 }),
    openFuturesMarket(currencyName, exchangeName, areas[area].picker),
  ])
  if (!info.symbol || (info.onlyWhitelistVisible && !(await getWhiteList()))) return
  return new QVFuturesMarket(futuresFamily, source, info, area)
}

/** The first one of an area that is no demo. */
async function firstMarket(area: AreaType): Promise<QVFuturesMarket | undefined> {
  const all = await FuturesMarketModelEx.getAllMarketPairs({ category: Number(areas[area].account) })
  const first = all.find((market) => !FuturesMarketModel.isDemo(market))
  return first && openMarket(area, first.symbol)
}

/** The futures back end: sockets, areas, one-way and hedge mode. */
export const futuresFamily: ContractFamily = {
  routeName: 'FuturesPage',
  get provider() {
    return QvFuturesProvider.shareInstance
  },
  entrustTypes: entrustTypeList,
  filters: entrustOrderTypeList,
  isPerpetual: true,
  successCode: '10000',

  async open(symbol, area = symbol ? areaOf(symbol) : QvFuturesProvider.shareInstance.startArea) {
    const provider = QvFuturesProvider.shareInstance
    if (!symbol) {
      const { startMarket } = provider
      const market =
        (startMarket && (await futuresFamily.open(startMarket, area))) ||
        (await openMarket(area, provider.defaultMarket(area))) ||
        (await firstMarket(area))
      // Until the list is there it is still wanted.
      if (market) provider.startMarket = undefined
      return market
    }
    const market = await openMarket(area, symbol.toUpperCase())
    // Anyone may write a link to a market that there is not.
    if (market) provider.saveDefaultMarket(area, market.currency, market.exchange)
    return market
  },
  chooseMarket: async ({ market, isWhiteList }) =>
    (await chooseFuturesMarket(market.area.picker, { isWhiteList }))?.symbol,
  caption: ({ info, areaType }) =>
    info.isSupportMixMargin
      ? localized('混合保证金永续合约')
      : localized('永续合约1', { $area: areaTypeText(areaType) }),
  formDigits: ({ info }) => ({ priceDecimal: info.checkPriceDecimal, amountDecimal: info.checkAmountDecimal }),
  book: (source, step) => ({
    ...source.book(step),
    pushed: contractNews(source.symbol).book(step && `@${step}`, 20),
  }),
  lastPrice: ({ price }) => price.last,
  spotPrice: ({ symbol, area }) => spotPriceFeed(area.path, symbol),
  async funding({ info }) {
    const reply = await getFundingRate(info.id)
    return reply && { fundingRate: reply.fundingRate, next: timeOf(reply.nextCalculateTime) }
  },

  remembered({ areaType, symbol }) {
    const provider = QvFuturesProvider.shareInstance
    return {
      leverage: provider.getLeverage(areaType),
      marginMode: marginModeOf(provider.getMarginMode(symbol)),
      positionMode: positionModeOf(provider.getPositionMode(symbol)),
    }
  },
  followAccount,
  reload: reloadAccount,
  reloadSettings,
  maxLeverage: async ({ info }) => info.maxLeverage,
  setLeverage: ({ area, info }, leverage) => FuturesSettingRemoteService.setLeverage(area, info.id, leverage),
  setMarginMode: ({ area, info }, mode) =>
    FuturesSettingRemoteService.setMarginMode(area, info.id, marginModeCodes[mode]),

  tradable,
  margin(page, button) {
    if (page.isReducing) return '0.00'
    return isZero(orderPrice(page)) || isZero(page.market.tagPrice) ? '--' : openMargin(page, button).total
  },
  place({ market, entrustType, marketPriceType, side, amount, price, triggerPrice }) {
    const order = { symbol: market.symbol, side: FuturesSide[side], amount }
    return entrustType === 'plan'
      ? trade.orderAlgo(market.area.path, { ...order, orderType: '1', triggerPrice, algoPrice: price })
      : trade.doOrder(market.area.path, { ...order, price, action: actionOf(entrustType, marketPriceType) })
  },
  cancel: ({ area, symbol }, { id, marketId }, isPlan) =>
    isPlan ? trade.cancelAlgos(area.path, symbol, [id]) : trade.cancelOrder(area.path, marketId, id),
  cancelAll({ area, symbol, account }, filter) {
    const [isTheirs, mayHear] = [sameUser(), noOtherUser()]
    const [plan, stop] = [account.plans.rows, account.stops.rows]
    const quiet = { showErrorToast: true }
    const shows = (type: typeof filter) => filter === 'all' || filter === type
    const kinds = [
      shows('plan') && plan?.length ? ('1' as const) : [],
      shows('stop') && stop?.length ? ('2' as const) : [],
    ].flat()
    const cancelAlgos = async () => {
      if (!kinds.length) return
      if (filter === 'all' && plan && stop) return trade.cancelAlgos(area.path, symbol, undefined, quiet)
      const ids = await Promise.all(kinds.map((kind) => waitingAlgos(area.path, symbol, kind)))
      if (!isTheirs()) return sayNotSent({ mayHear })
      if (ids.includes(undefined)) CommonToast.show(commonLocalized('network_connect_fail'))
      else
        await trade.cancelAlgos(
          area.path,
          symbol,
          ids.flatMap((some = []) => some),
          quiet,
        )
    }
    const hasLimited = shows('limited') && account.orders.rows?.length
    return Promise.all([hasLimited && trade.cancelAllOrders(area.path, symbol, quiet), cancelAlgos()])
  },
  /** One call for each position, and at least one, though it names none: what finds nothing left is a success, too. */
  closeAll({ symbol, area, account }, action) {
    const length = account.positions.rows?.length || 1
    return Promise.all(Array.from({ length }, () => trade.closePosition(area.path, symbol, action)))
  },

  digits: ({ source }) => source,
  closeTypes: ['limit', 'market', 'one', 'five'],
  closeType: 'limit',
  close: ({ area }, position, { type, ...order }) =>
    trade.doOrder(area.path, {
      ...order,
      symbol: position.marketName,
      side: closeSide(position),
      action: closeActionOf(type),
    }),
  marginLimits: ({ area }, { id }) => FuturesPositionsRemoteService.marginInfo(area, id),
  adjustMargin: ({ area }, { id }, isAdd, amount) =>
    FuturesPositionsRemoteService.updateMargin(area, id, isAdd, amount),
}

/** The ids of all orders that wait for a price, of which the page knows only the first ones; nothing when some don't come. */
async function waitingAlgos(area: string, symbol: string, kind: '1' | '2'): Promise<string[] | undefined> {
  const ids = new Set<string>()
  for (let pageNum = 1; ; pageNum++) {
    const known = ids.size
    const page = await trade.getOrderAlgos(area, symbol, kind, { status: '1', pageNum })
    if (!page) return
    for (const { id } of page) ids.add(id)
    if (ids.size === known) return [...ids]
  }
}

/** The side of an order that closes a position. */
export function closeSide(position: FuturesPositions): string {
  if (FuturesPositions.isOneWay(position)) return FuturesSide.oneway_close
  return FuturesPositions.isShort(position) ? FuturesSide.close_short : FuturesSide.close_long
}
