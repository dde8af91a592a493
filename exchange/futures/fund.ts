import type { Call, Method } from '../call'
import { contractAccount, contractCoins, contractsOf, isInArea } from '../shared/contractArea'
import { contractPage } from '../shared/contractPage'
import { contractUser } from '../shared/contractUser'
import { inMoney, plain } from '../shared/valuation'
import { greater, sum } from '../world/contracts/ContractOrder'
import { assetRow, isPlayMoney } from '../world/contracts/rows'
import { type Account, isAbove, negative, zero } from '../world/Ledger'

/** The coins that an account trades with, and those that it has held. */
function coinsOf(call: Call, account: Account): string[] {
  const held = call.world.ledger.entries(contractUser(call).userId).filter((entry) => entry.account === account)
  return [...new Set([...contractCoins(call.world, account), ...held.map(({ coin }) => coin)])]
}

/** What the account holds, a row a coin. */
export const balance: Method = (call) => {
  const { userId } = contractUser(call)
  const account = contractAccount(call)
  return coinsOf(call, account).map((coin) => assetRow(contractsOf(call), userId, account, coin))
}

/** What the account is worth, for the finance pages. Play money does not count. */
export const assetInfoEx: Method = (call) => {
  const { world } = call
  const { userId } = contractUser(call)
  const account = contractAccount(call)
  const contracts = contractsOf(call)
  const coins = coinsOf(call, account).filter((coin) => !isPlayMoney(coin))
  const stakes = contracts
    .stakesOf(userId)
    .filter((stake) => stake.account === account && !isPlayMoney(stake.market.quote))
  const all = sum(
    coins.map((coin) => {
      const { available, frozen } = world.ledger.balance(userId, account, coin)
      return available.plus(frozen).times(world.worth(coin))
    }),
  )
  const free = sum(coins.map((coin) => contracts.purse.spare(userId, account, coin).times(world.worth(coin))))
  const gain = sum(
    stakes.flatMap((stake) => stake.positions.map((one) => stake.gain(one).times(world.worth(stake.market.quote)))),
  )
  const [accountBalance, accountNetBalance, available, allUnrealizedPnl] = [all, all.plus(gain), free, gain].map(
    (value) => inMoney(world, value),
  )
  const inCoin = (unit: 'cny' | 'usd' | 'btc') => ({
    accountBalance: accountBalance?.[unit],
    accountNetBalance: accountNetBalance?.[unit],
    available: available?.[unit],
    allUnrealizedPnl: allUnrealizedPnl?.[unit],
  })
  return { [call.area || 'usdt']: { cny: inCoin('cny'), usd: inCoin('usd'), btc: inCoin('btc') } }
}

/**
 * What open orders keep frozen, and what those of each side would take alone: in one-way mode they undo one another.
 * Without a market it is about all in which the user trades so.
 */
export const getFreeze: Method = (call) => {
  const { marketId } = call.values
  const stakes = contractsOf(call)
    .stakesOf(contractUser(call).userId)
    .filter(({ market, isOneWay }) => (marketId ? market.id === marketId : isOneWay && isInArea(call, market)))
  const total = (amount: (stake: (typeof stakes)[number]) => typeof zero) => plain(sum(stakes.map(amount)))
  return {
    list: [
      {
        freezeAmount: total(({ held, margins }) => greater(zero, held.minus(margins))),
        extend: { theoryBofa: total((stake) => stake.costOf(true)), theorySofa: total((stake) => stake.costOf(false)) },
      },
    ],
  }
}

const billTypes: Record<string, [code: number, cnDesc: string, enDesc: string]> = {
  deposit: [1, '充值', 'Deposit'],
  transfer: [2, '划转', 'Transfer'],
  profit: [3, '已实现盈亏', 'Realized P/L'],
  fee: [4, '手续费', 'Fee'],
  funding: [5, '资金费用', 'Funding'],
  convert: [6, '保证金兑换', 'Margin converted'],
  insurance: [7, '穿仓补偿', 'Loss beyond the margin, borne by the exchange'],
  otc: [9, '向用户买入', 'Bought from people'],
  ticket: [8, '竞技入场券', 'Competition ticket'],
}

export const getBillTypeList: Method = () =>
  Object.values(billTypes).map(([code, cnDesc, enDesc]) => ({ code, cnDesc, enDesc }))

/** What came and went. What is only frozen or freed is neither. */
export const getBill: Method = (call) => {
  const { userId } = contractUser(call)
  const account = contractAccount(call)
  const { type, currencyName, isHistory } = call.values
  const balances = new Map<string, typeof zero>()
  const rows = call.world.ledger.entries(userId).flatMap((entry, at) => {
    if (entry.account !== account) return []
    const { coin, kind, time, available = zero, frozen = zero, reference } = entry
    const [before, change] = [balances.get(coin) ?? zero, available.plus(frozen)]
    balances.set(coin, before.plus(change))
    const code = String(billTypes[kind]?.[0] ?? '')
    if (!code || change.compare(zero) === 0 || (type && type !== code)) return []
    if (currencyName && currencyName.toUpperCase() !== coin) return []
    const isIn = isAbove(change)
    const row = {
      id: String(at + 1),
      userId,
      type: code,
      unit: coin,
      symbol: contractsOf(call).marketOf(reference)?.symbol ?? '',
      isIn: isIn ? '1' : '0',
      changeAmount: plain(isIn ? change : negative(change)),
      beforeAmount: plain(before),
      createTime: String(time),
    }
    return { row, time }
  })
  const { list, ...page } = contractPage(call, rows.reverse(), isHistory || '0')
  return { ...page, list: list.map(({ row }) => row) }
}

/** Margin that was added to positions or taken from them. */
export const marginHistory: Method = (call) => {
  const { symbol, type } = call.values
  const changes = contractsOf(call)
    .margins.of(contractUser(call).userId)
    .filter(({ market }) => (symbol ? market.symbol === symbol.toUpperCase() : isInArea(call, market)))
    .filter(({ isAdded }) => !type || isAdded === (type === '1'))
  const { list, ...page } = contractPage(call, changes)
  return {
    ...page,
    list: list.map(({ market, amount, isAdded, isAuto, isLong, time }) => ({
      symbol: market.symbol,
      asset: market.quote,
      amount: plain(amount),
      contractType: market.contractType,
      type: isAdded ? 1 : 0,
      isAuto: isAuto ? 1 : 0,
      positionSide: isLong ? 'LONG' : 'SHORT',
      createTime: String(time),
    })),
  }
}
