import type { End } from 'platform/PageState'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { WSFuturesGeneralChannel } from 'qv_common/websocket/channels'
import { FuturesPrivateWebSocketService } from 'qv_common/websocket/FuturesPrivateWebSocketService'
import { FuturesAssetsModel } from 'qv_trade_base/model/FuturesAssetsModel'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { plainMarketName } from 'qv_trade_base/model/marketCoins'
import { FuturesFundRemoteService } from '../../calls/FuturesFundRemoteService'
import { FuturesPositionsRemoteService } from '../../calls/FuturesPositionsRemoteService'
import { FuturesSettingRemoteService } from '../../calls/FuturesSettingRemoteService'
import { FuturesTradeRemoteService } from '../../calls/FuturesTradeRemoteService'
import { marginModeOf, positionModeOf } from '../../model/constant'
import { FuturesFreeze } from '../../model/settings'
import { QvFuturesProvider } from '../../stores/QvFuturesProvider'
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
      // The socket tells only what changes from now on, and nothing of orders that wait for a price, nor of settings that
      // were changed elsewhere. Now and then all is asked for: a frame may have been lost.
      let turn = 0
      const reload = async () => {
        if (turn++ % 10 === 0 || account.failed || !account.isKnown || !socket.isTelling) return reloadAccount(market)
        const loads = [reloadSettings, reloadAlgos, reloadLimits].map((load) => load(market, account))
        account.failed = (await Promise.all(loads)).includes(false)
      }
      ends.push(every(3000, reload))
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
      (frame) => show(frame.data),
    )
  return [
    follow('Positions.change', { symbol }, (data) => {
      const position = FuturesPositions.fromJson(data)
      if (position.marketName === symbol)
        account.positions.tell(position, StringUtil.greaterThanDecStr(FuturesPositions.amountZ(position), '0'))
    }),
    follow('Trade.orderChange', { symbol }, (data) => {
      const order = FuturesEntrustModel.fromJson(data)
      if (plainMarketName(order.marketName) !== symbol) return
      account.orders.tell(order, !FuturesEntrustModel.isWcQx(order) && order.amount !== order.tradeAmount)
      // What may still be ordered depends on it.
      void reloadLimits(market, account)
    }),
    follow('Fund.change', {}, (data) => account.assets.tell(FuturesAssetsModel.fromJson(data))),
  ]
}

/** What the user has in the market. What does not arrive stays as it was. */
export async function reloadAccount(market: QVFuturesMarket): Promise<void> {
  const { account, area, symbol } = market
  if (!QVUserInfoManager.sharedInstance.isLogin) return
  const hasCome = await Promise.all([
    reloadSettings(market, account),
    account.assets.load(() => FuturesFundRemoteService.getBalance(area)),
    account.orders.load(() => FuturesTradeRemoteService.getUndoneOrders(area.path, symbol)),
    account.positions.load(() => FuturesPositionsRemoteService.getPositions(area, symbol)),
    reloadAlgos(market, account),
    reloadLimits(market, account),
  ])
  account.failed = hasCome.includes(false)
}

/** Tells whether they came. */
export async function reloadSettings(
  { area, areaType, info, symbol }: QVFuturesMarket,
  account: QVFuturesAccount,
): Promise<boolean> {
  const ask = async () => {
    const settings = await FuturesSettingRemoteService.getPositionsInfo(area, info.id)
    const { leverage, marginMode, positionsMode } = settings ?? {}
    return leverage || marginMode || positionsMode ? settings : undefined
  }
  return account.settings.load(ask, ({ leverage, marginMode, positionsMode, marginCoins }) => {
    Object.assign(account, {
      leverage: Number.parseInt(leverage, 10) || 20,
      marginMode: marginModeOf(marginMode),
      positionMode: positionModeOf(positionsMode),
      marginCoins: marginCoins ? marginCoins.split(',') : account.marginCoins,
      isSet: true,
    })
    const provider = QvFuturesProvider.shareInstance
    provider.saveMarginMode(symbol, marginMode)
    provider.savePositionMode(symbol, positionsMode)
    provider.saveLeverage(areaType, account.leverage)
  })
}

async function reloadAlgos({ area, symbol }: QVFuturesMarket, account: QVFuturesAccount): Promise<boolean> {
  const ask = (kind: '1' | '2') => FuturesTradeRemoteService.getOrderAlgos(area.path, symbol, kind, { status: '1' })
  const haveCome = [account.plans.load(() => ask('1')), account.stops.load(() => ask('2'))]
  return !(await Promise.all(haveCome)).includes(false)
}

const noFreeze = FuturesFreeze({})

function reloadLimits({ area, info }: QVFuturesMarket, account: QVFuturesAccount): Promise<boolean> {
  const ask = async () => {
    const [nominalValue, freezes] = await Promise.all([
      FuturesPositionsRemoteService.getNominalValue(area, info.id),
      FuturesFundRemoteService.getFreeze(area, info.id),
    ])
    return nominalValue && { nominalValue, freeze: freezes ? (freezes.at(-1) ?? noFreeze) : account.freeze }
  }
  return account.limits.load(ask, (limits) => void Object.assign(account, limits))
}
