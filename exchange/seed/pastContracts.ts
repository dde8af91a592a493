import { hour } from '../world/Clock'
import type { ContractMarket } from '../world/ContractMarket'
import type { NewContractOrder } from '../world/contracts/ContractOrder'
import type { Contracts } from '../world/contracts/Contracts'
import type { World } from '../world/World'
import { atOldPrice } from './pastOrders'

const marketOf = ({ contractMarkets, secondMarkets, second }: World, contracts: Contracts, symbol: string) =>
  (contracts === second ? secondMarkets : contractMarkets).get(symbol) as ContractMarket
const part = (market: ContractMarket, size: number) => String(market.round(market.last * size))

/** Six days of short trades in the contract accounts, of margin moved to and fro, and of orders taken back. */
export function tradeContracts(world: World, userId: string): void {
  const { clock, futures, second } = world
  const now = clock.now
  const random = world.chance(`past contracts ${userId}`)
  for (let ago = 144; ago >= 4; ago -= 4) {
    const trade = (contracts: Contracts, symbol: string, isIsolated = true) => {
      const market = marketOf(world, contracts, symbol)
      const stake = contracts.stake(userId, market)
      const isBuy = random() < 0.5
      const order = { market, isBuy, effect: 'open', amount: (0.1 + random()).toFixed(3) } as const
      clock.set(now - ago * hour)
      contracts.margins.setMode(stake, { isIsolated })
      atOldPrice(market, ago, () => {
        contracts.place(userId, order)
        const [position] = stake.positions
        if (position && isIsolated)
          for (const isAdded of [true, false]) contracts.margins.adjust(stake, position, '5', isAdded)
        contracts.cancel(contracts.place(userId, { ...order, price: part(market, isBuy ? 0.8 : 1.2) }))
      })
      clock.set(now - (ago - 1) * hour)
      atOldPrice(market, ago - 1, () => contracts.closeAll(stake))
    }
    trade(futures, 'ETH_USDT')
    if (ago % 12 === 0) trade(futures, 'ETH_DQ')
    trade(second, 'ETH_USDT', ago % 12 === 0)
  }
  clock.set(now)
}

/** Positions in every account, orders beside them, and long lists of waiting orders in one market. */
export function holdContracts(world: World, userId: string): void {
  const { futures, second } = world
  const place = (contracts: Contracts, symbol: string, order: Partial<NewContractOrder>, price?: number) => {
    const market = marketOf(world, contracts, symbol)
    const at = price ? part(market, price) : undefined
    return contracts.place(userId, { market, isBuy: true, effect: 'open', amount: '1', price: at, ...order })
  }
  const short = { isBuy: false }
  second.margins.setMode(second.stake(userId, marketOf(world, second, 'ETH_USDT')), { isIsolated: true })
  futures.margins.setMode(futures.stake(userId, marketOf(world, futures, 'BTC_USDT')), { isIsolated: false })
  place(futures, 'BTC_USDT', { amount: '0.4' })
  place(futures, 'ETH_DQ', { amount: '2' })
  place(futures, 'KETH_KUSD', { amount: '3' })
  place(second, 'BTC_USDT', { amount: '0.1' })
  place(second, 'BTC_USDT', { amount: '0.05', ...short })
  place(second, 'QV_USDT', { amount: '2000' })
  for (const contracts of [futures, second]) {
    place(contracts, 'ETH_USDT', { amount: '4' })
    place(contracts, 'ETH_USDT', { amount: '1.5', ...short })
    place(contracts, 'ETH_USDT', { amount: '2' }, 0.95)
    place(contracts, 'ETH_USDT', { amount: '1', effect: 'close', ...short }, 1.08)
  }

  const plan = (contracts: Contracts, symbol: string, trigger: number) => {
    const market = marketOf(world, contracts, symbol)
    const [triggerPrice, price] = [part(market, trigger), part(market, trigger - 0.01)]
    const wanted = { market, isBuy: true, effect: 'open', by: 'last', amount: '0.01', triggerPrice, price } as const
    return contracts.plans.place(userId, { ...wanted, kind: 'plan' })
  }
  const stop = (symbol: string, trigger: number) => {
    const market = marketOf(world, futures, symbol)
    const bizType = trigger > 1 ? '1' : '2'
    const wanted = { market, bizType, effect: 'close', by: 'mark', triggerPrice: part(market, trigger) } as const
    return futures.plans.place(userId, { ...wanted, kind: 'stop', isBuy: false })
  }
  stop('ETH_USDT', 0.96)
  plan(second, 'ETH_USDT', 0.9)
  // Larger than any number that a script can count to.
  plan(futures, 'ETH_USDT', 0.9).id = '9007199254740993'
  for (let left = 42; left > 0; left--) {
    place(futures, 'BTC_USDT', { amount: '0.01' }, 0.9 - left / 1000)
    const plans = [plan(futures, 'BTC_USDT', 0.9 - left / 1000), stop('BTC_USDT', left % 2 ? 0.8 : 1.3)]
    if (left % 5 === 0) for (const one of plans) futures.plans.cancel(one)
  }
}
