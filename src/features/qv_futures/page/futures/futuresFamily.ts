import { FuturesMarketModel } from 'qv_trade_base/model/FuturesMarketModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { marketCoins } from 'qv_trade_base/model/marketCoins'
import { FuturesMarketModelEx } from 'qv_trade_base/utils/futures_database_api'
import { type AreaType, areaOf, areas } from '../../common/areas'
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
} from '../../common/constant'
import { getFundingRate, getWhiteList } from '../../common/FuturesConfigRemoteService'
import { FuturesPositionsRemoteService } from '../../common/FuturesPositionsRemoteService'
import { FuturesSettingRemoteService } from '../../common/FuturesSettingRemoteService'
import { FuturesTradeRemoteService as trade } from '../../common/FuturesTradeRemoteService'
import { localized } from '../../common/localized'
import { QvFuturesProvider } from '../../common/QvFuturesProvider'
import { spotPriceFeed } from '../../data/contractFeeds'
import { openFuturesMarket } from '../../data/futuresMarkets'
import { timeOf } from '../../widgets/countDown'
import { chooseFuturesMarket } from '../pickers'
import type { ContractFamily } from './ContractFamily'
import { QVFuturesMarket } from './QVFuturesMarket'
import { getSide, openMargin, tradable } from './QVFuturesPageDetector'
import { followAccount, reloadAccount, reloadSettings } from './QVFuturesPageReload'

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
  hasModes: true,
  successCode: '10000',

  async open(symbol, area = symbol ? areaOf(symbol) : QvFuturesProvider.shareInstance.startArea) {
    const provider = QvFuturesProvider.shareInstance
    if (!symbol) return (await openMarket(area, provider.defaultMarket(area))) ?? firstMarket(area)
    const market = await openMarket(area, symbol.toUpperCase())
    if (market) provider.saveDefaultMarket(area, market.currency, market.exchange)
    return market
  },
  chooseMarket: async ({ market, isWhiteList }) =>
    (await chooseFuturesMarket(market.area.picker, { isWhiteList }))?.symbol,
  caption: ({ info, areaType }) =>
    info.isSupportMixMargin
      ? localized('混合保证金永续合约')
      : localized('永续合约1', { $area: areaTypeText(areaType) }),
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
  margin: (page, button) => (page.isReducing ? '0.00' : openMargin(page, button).total),
  place(page, { button, amount, price, triggerPrice }) {
    const { market, entrustType, marketPriceType } = page
    const order = { symbol: market.symbol, side: FuturesSide[getSide(page, button)], amount }
    return entrustType === 'plan'
      ? trade.orderAlgo(market.area.path, { ...order, orderType: '1', triggerPrice, algoPrice: price })
      : trade.doOrder(market.area.path, { ...order, price, action: actionOf(entrustType, marketPriceType) })
  },
  cancel: ({ area, symbol }, { id, marketId }, isPlan) =>
    isPlan ? trade.cancelAlgos(area.path, symbol, [id]) : trade.cancelOrder(area.path, marketId, id),
  /** What the filter shows, and nothing else: a stop order that is hidden protects a position. */
  async cancelAll({ market, entrustOrderType: filter }) {
    const { area, symbol, account } = market
    const { entrustList = [], planEntrustList = [], stopEntrustList = [] } = account
    const quiet = { showMessageToast: false }
    const shows = (type: typeof filter) => filter === 'all' || filter === type
    if (shows('limited') && entrustList.length) await trade.cancelAllOrders(area.path, symbol, quiet)
    const algos = [...(shows('plan') ? planEntrustList : []), ...(shows('stop') ? stopEntrustList : [])]
    const ids = filter === 'all' ? undefined : algos.map(({ id }) => id)
    if (algos.length) await trade.cancelAlgos(area.path, symbol, ids, quiet)
  },
  /** One call closes all positions of the market. */
  closeAll: ({ symbol, area }, action) => trade.closePosition(area.path, symbol, action),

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

/** The side of an order that closes a position. */
export function closeSide(position: FuturesPositions): string {
  if (FuturesPositions.isOneWay(position)) return FuturesSide.oneway_close
  return FuturesPositions.isShort(position) ? FuturesSide.close_short : FuturesSide.close_long
}
