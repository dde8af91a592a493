import type { Call } from '../call'
import { type Account, isAbove } from '../world/Ledger'
import { slack } from '../world/Loans'
import { Refused } from '../world/Refused'
import { readNumber } from '../world/readNumber'
import type { World } from '../world/World'

/** The coins that can be traded on cross margin. */
export function crossCoins({ spotMarkets }: World): Set<string> {
  const markets = [...spotMarkets.values()].filter(({ hasMargin }) => hasMargin)
  return new Set(markets.flatMap(({ quote, coin }) => [quote, coin]))
}

/** A coin that a margin account can hold, by its name in any case. */
export function coinOf(world: World, account: Account, name: string): string {
  const coin = name.toUpperCase()
  const held = account === 'cross' ? [...crossCoins(world)] : world.coinsOf(account)
  if (held.includes(coin)) return coin
  throw new Refused('2003', { zh: `该账户不支持${coin}`, en: `That account can not hold ${coin}` })
}

/** Moves a user's free coins between the spot account and a margin account. What secures a loan stays where it is. */
export function marginTransfer(call: Call, account: Account, toSpot: boolean): void {
  const { world, user } = call
  const coin = coinOf(world, account, call.need('coin'))
  const amount = readNumber(call.need('amount'), 8)
  if (toSpot && isAbove(amount, world.loans.canTakeOut(user.userId, account, coin).times(slack)))
    throw new Refused('2002', { zh: `可划转${coin}不足`, en: `So much ${coin} can not be moved now` })
  world.ledger.transfer(user.userId, toSpot ? account : 'spot', toSpot ? 'spot' : account, coin, amount)
  call.message = { zh: '划转成功', en: 'Transferred' }
}
