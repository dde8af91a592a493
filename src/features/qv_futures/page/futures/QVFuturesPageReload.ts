import { runInAction } from 'mobx'
import type { End } from 'platform/PageState'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { WSFuturesGeneralChannel } from 'qv_common/websocket/channels'
import { FuturesPrivateWebSocketService } from 'qv_common/websocket/FuturesPrivateWebSocketService'
import { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { marginModeOf, positionModeOf } from '../../common/constant'
import { FuturesFundRemoteService } from '../../common/FuturesFundRemoteService'
import { FuturesPositionsRemoteService } from '../../common/FuturesPositionsRemoteService'
import { FuturesSettingRemoteService } from '../../common/FuturesSettingRemoteService'
import { FuturesTradeRemoteService } from '../../common/FuturesTradeRemoteService'
import { QvFuturesProvider } from '../../common/QvFuturesProvider'
import type { QVFuturesAccount, QVFuturesMarket } from './QVFuturesMarket'
import type { QVFuturesPageState } from './QVFuturesPageState'

/** Keeps current what the user has: pushed while the private socket is open, else asked for every 3 s. */
export function followAccount(page: QVFuturesPageState): void {
  const socket = FuturesPrivateWebSocketService
  page.whileVisible(
    () => [page.market, page.market.account, QVUserInfoManager.sharedInstance.isLogin, socket.isOpen],
    (market, account, isLogin, isOpen) => {
      if (!isLogin) return
      if (!isOpen) return every(3000, () => reloadAccount(market))
      const ends = followPrivate(market, account)
      // The socket tells only what changes from now on.
      void reloadAccount(market)
      ends.push(every(3000, () => reloadAlgos(market, account)))
      return () => {
        for (const end of ends) end()
      }
    },
  )
}

function followPrivate(market: QVFuturesMarket, account: QVFuturesAccount): End[] {
  const { symbol, area } = market
  const follow = (channel: string, data: object, show: (data: unknown) => void) =>
    FuturesPrivateWebSocketService.addChannel(
      WSFuturesGeneralChannel({ channel, data: { ...data, futuresAccountType: area.account } }),
      (frame) => {
        account.changes++
        show(frame.data)
      },
    )
  return [
    follow('Positions.change', { symbol }, (data) => {
      const position = FuturesPositions.fromJson(data)
      if (position.marketName !== symbol) return
      const isHeld = StringUtil.greaterThanDecStr(FuturesPositions.amountZ(position), '0')
      account.positionsList = withChange(account.positionsList, position, isHeld)
    }),
    follow('Trade.orderChange', { symbol }, (data) => {
      const order = FuturesEntrustModel.fromJson(data)
      if (order.marketName !== symbol) return
      const isOpen = !FuturesEntrustModel.isWcQx(order) && order.amount !== order.tradeAmount
      account.entrustList = withChange(account.entrustList, order, isOpen)
      // What may still be ordered depends on it.
      void reloadLimits(market, account)
    }),
    follow('Fund.change', {}, (data) => showBalances(market, account, [FuturesAssetsModel.fromJson(data)])),
  ]
}

/** A list in which one row has changed, come or gone. */
export function withChange<T extends { id: string }>(list: readonly T[] = [], row: T, belongs: boolean): readonly T[] {
  const at = list.findIndex(({ id }) => id === row.id)
  if (at < 0) return belongs ? [...list, row] : list
  return list.toSpliced(at, 1, ...(belongs ? [row] : []))
}

function showBalances(
  { currency, exchange }: QVFuturesMarket,
  account: QVFuturesAccount,
  assets: readonly FuturesAssetsModel[],
): void {
  for (const { currencyName, crossWalletBalance, availableBalance } of assets) {
    const free = account.marginMode === 'isolated' ? crossWalletBalance : availableBalance
    if (currencyName.toUpperCase() === exchange) account.exchangeAvailable = free
    if (currencyName.toUpperCase() === currency) account.currencyAvailable = free
  }
}

/** What the user has in the market. What does not arrive stays as it was. */
export async function reloadAccount(market: QVFuturesMarket): Promise<void> {
  const { account, area, areaType, info, symbol } = market
  if (!QVUserInfoManager.sharedInstance.isLogin) return
  const { changes } = account
  const [settings, assets, orders, positions] = await Promise.all([
    FuturesSettingRemoteService.getPositionsInfo(area, info.id),
    FuturesFundRemoteService.getBalance(area),
    FuturesTradeRemoteService.getUndoneOrders(area.path, symbol),
    FuturesPositionsRemoteService.getPositions(area, symbol),
    reloadAlgos(market, account),
    reloadLimits(market, account),
  ])
  runInAction(() => {
    account.failed = !(settings && assets && orders && positions)
    if (settings?.leverage) {
      const { leverage, marginMode, positionsMode, marginCoins } = settings
      account.leverage = Number.parseInt(leverage, 10) || 20
      account.marginMode = marginModeOf(marginMode)
      account.positionMode = positionModeOf(positionsMode)
      account.marginCoins = marginCoins.split(',')
      account.isSet = true
      const provider = QvFuturesProvider.shareInstance
      provider.saveMarginMode(symbol, marginMode)
      provider.savePositionMode(symbol, positionsMode)
      provider.saveLeverage(areaType, account.leverage)
    }
    // The socket has told something newer meanwhile.
    if (account.changes !== changes) return
    if (assets) showBalances(market, account, assets)
    if (orders) account.entrustList = orders
    if (positions) account.positionsList = positions
  })
  if (account.changes !== changes) await reloadAccount(market)
}

/** No socket tells of them. */
async function reloadAlgos({ area, symbol }: QVFuturesMarket, account: QVFuturesAccount): Promise<void> {
  const [plan, stop] = await Promise.all(
    (['1', '2'] as const).map((kind) =>
      FuturesTradeRemoteService.getOrderAlgos(area.path, symbol, kind, { status: '1' }),
    ),
  )
  if (plan) account.planEntrustList = plan
  if (stop) account.stopEntrustList = stop
}

async function reloadLimits({ area, info }: QVFuturesMarket, account: QVFuturesAccount): Promise<void> {
  const [nominal, freeze] = await Promise.all([
    FuturesPositionsRemoteService.getNominalValue(area, info.id),
    FuturesFundRemoteService.getFreeze(area),
  ])
  if (nominal) account.nominalValue = nominal
  if (freeze) account.freeze = freeze.at(-1)
}
