import type { Call, Method } from '../../call'
import { leverage, marginMarketOf } from '../../shared/leverage'
import { marginTransfer } from '../../shared/marginTransfers'
import { plain } from '../../shared/valuation'
import type { Account } from '../../world/Ledger'

/** The isolated margin accounts that the user has ever held something in. */
export const getLeverFunds: Method = (call) => {
  const { world, user } = call
  const used = new Set(world.ledger.entries(user.userId).map(({ account }) => account))
  const markets = [...world.spotMarkets.values()].filter(({ name }) => used.has(`lever ${name}`))
  return { levers: markets.map((market) => leverage(call, market)) }
}

const accountOf = (call: Call): Account => `lever ${marginMarketOf(call).name}`
export const doTransferInLever: Method = (call) => marginTransfer(call, accountOf(call), false)
export const doTransferOutLever: Method = (call) => marginTransfer(call, accountOf(call), true)

/** What an isolated account has and owes of each of its coins. */
export const getBorrowStats: Method = (call) => {
  const { world, user } = call
  const { name, coin, quote } = marginMarketOf(call)
  const side = (letters: 'coin' | 'fiat', of: string) => {
    const { available, borrowed, interest } = world.ledger.balance(user.userId, `lever ${name}`, of)
    return {
      [`${letters}Available`]: plain(available),
      [`${letters}LoanIn`]: plain(borrowed),
      [`${letters}ArrearsLx`]: plain(interest),
      [`${letters}Benxi`]: plain(borrowed.plus(interest)),
    }
  }
  return { ...side('coin', coin), ...side('fiat', quote) }
}
