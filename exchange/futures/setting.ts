import type { Method } from '../call'
import { contractsOf, stakeOf } from '../shared/contractArea'

/** How the user trades in one market. */
export const get: Method = (call) => {
  const { market, userId, leverage, isIsolated, isOneWay, coins } = stakeOf(call)
  return {
    id: `${userId}${market.id}`,
    userId,
    marketId: market.id,
    symbol: market.symbol,
    leverage: String(leverage),
    marginMode: isIsolated ? '1' : '2',
    positionsMode: isOneWay ? '1' : '2',
    marginCoins: coins.join(','),
    // Each position has a quota of its own.
    maxAppendAmount: '0',
    enableAutoAppend: '0',
    extend: '',
    createTime: '1600000000000',
    modifyTime: '1600000000000',
  }
}

export const setLeverage: Method = (call) => {
  const stake = stakeOf(call)
  contractsOf(call).margins.setLeverage(stake, Number(call.need('leverage')))
  call.message = stake.positions.length
    ? { zh: '杠杆已调整，现有仓位同时生效', en: 'Leverage changed, also for your open position' }
    : { zh: '杠杆已调整', en: 'Leverage changed' }
}

export const setMarginMode: Method = (call) => {
  const isIsolated = call.need('marginMode', '1', '2') === '1'
  contractsOf(call).margins.setMode(stakeOf(call), { isIsolated })
  call.message = { zh: '保证金模式已调整', en: 'Margin mode changed' }
}

export const setPositionsMode: Method = (call) => {
  const isOneWay = call.need('positionsMode', '1', '2') === '1'
  contractsOf(call).margins.setMode(stakeOf(call), { isOneWay })
  call.message = { zh: '仓位模式已调整', en: 'Position mode changed' }
}
