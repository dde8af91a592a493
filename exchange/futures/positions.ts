import type { Call, Method } from '../call'
import { contractAccount, contractsOf, isInArea, stakeOf } from '../shared/contractArea'
import { contractUser } from '../shared/contractUser'
import { plain } from '../shared/valuation'
import { opens, restOf, sum } from '../world/contracts/ContractOrder'
import { liquidationPrice } from '../world/contracts/danger'
import { positionRow } from '../world/contracts/rows'
import { decimal } from '../world/Ledger'
import { readNumber } from '../world/readNumber'

/** All positions of an account, or those of one market. */
export const getPositions: Method = (call) => {
  const contracts = contractsOf(call)
  const account = contractAccount(call)
  const { symbol } = call.values
  return contracts
    .stakesOf(contractUser(call).userId)
    .filter((stake) => stake.account === account && isInArea(call, stake.market))
    .filter(({ market }) => !symbol || market.symbol === symbol.toUpperCase())
    .flatMap((stake) => stake.positions.map((position) => positionRow(contracts, stake, position)))
}

/** What positions and open orders are worth: together they may not pass the size that the leverage allows. */
export const getNominalValue: Method = (call) => {
  const stake = stakeOf(call)
  const { market, positions, orders } = stake
  const held = (isLong: boolean) => sum(positions.filter((one) => one.isLong === isLong).map(stake.worthOf))
  const ordered = (isLong: boolean) =>
    sum(orders.filter((one) => opens(one) && one.isBuy === isLong).map(restOf)).times(decimal(market.mark))
  return {
    marketId: market.id,
    side: '',
    longNominalValue: plain(held(true)),
    shortNominalValue: plain(held(false)),
    nominalValue: plain(held(true).plus(held(false))),
    openOrderLongNominalValue: plain(ordered(true)),
    openOrderShortNominalValue: plain(ordered(false)),
    openOrderNominalValue: plain(ordered(true).plus(ordered(false))),
  }
}

const ownPosition = (call: Call) => contractsOf(call).findPosition(contractUser(call).userId, call.need('positionsId'))

/** What may be added to a position's margin and taken from it, and the price at which it would be lost. */
export const marginInfo: Method = (call) => {
  const { stake, position } = ownPosition(call)
  const { purse, margins } = contractsOf(call)
  return {
    liquidatePrice: liquidationPrice(purse, stake, position).toFixed(stake.market.priceDigits),
    maxAdd: stake.isIsolated ? plain(purse.spareFor(stake)) : '0',
    maxSub: stake.isIsolated ? plain(margins.safelySpare(stake, position)) : '0',
  }
}

/** Type 1 adds, 0 takes out. */
export const updateMargin: Method = (call) => {
  const { stake, position } = ownPosition(call)
  const isAdded = call.need('type', '0', '1') === '1'
  contractsOf(call).margins.adjust(stake, position, call.need('amount'), isAdded)
  call.message = { zh: '保证金已调整', en: 'Margin adjusted' }
}

/** Raises what may be added by itself before the position is lost; "0" ends it. */
export const updateAppendUSDValue: Method = (call) => {
  const { stake, position } = ownPosition(call)
  const value = call.need('maxAdditionalUSDValue')
  const quota = Number(value) === 0 ? undefined : readNumber(value, 8)
  contractsOf(call).margins.allow(stake, position, quota)
  call.message = quota ? { zh: '额度已增加', en: 'Quota raised' } : { zh: '已中止', en: 'Stopped' }
}
