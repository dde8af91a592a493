import type { Method } from '../../call'
import { isLentAgainst, type PledgeRates, pledgeCoins, pledgeLimits, pledgeOffers } from '../../seed/pledgeTerms'
import { coinNumbered, hourRate, numberOf, orderOf } from '../../shared/pledges'
import { plain } from '../../shared/valuation'
import { decimal, negative } from '../../world/Ledger'
import { percentOf } from '../../world/PledgeLoans'
import { Refused } from '../../world/Refused'
import { readNumber } from '../../world/readNumber'

const ratesShown = ({ initial, notify, force }: PledgeRates) => ({
  initialPledgeRate: percentOf(decimal(initial), 0),
  forceRepayNotifyRate: percentOf(decimal(notify), 0),
  forceRepayPledgeRate: percentOf(decimal(force), 0),
})

/** What secures a loan, what is lent, and the limits of the one against the other. */
export const getPledgeCoinAndBorrowCoinList: Method = (call) => {
  const { world, user } = call
  const coins = Object.entries(pledgeCoins)
  return {
    pledgeCoinList: coins.map(([coin, rates]) => ({
      ...ratesShown(rates),
      pledgeCoin: numberOf(call, coin),
      pledgeCoinSettingId: numberOf(call, coin),
      coinName: coin,
    })),
    borrowCoinList: pledgeOffers.map((offer) => ({
      borrowCycleId: offer.id,
      borrowCoin: numberOf(call, offer.coin),
      coinName: offer.coin,
      pledgeDay: offer.days,
      dayRate: offer.dayRate,
      hourRate: hourRate(offer),
    })),
    borrowQuotaSetting: Object.entries(pledgeLimits).flatMap(([coin, { least }]) =>
      coins
        .filter(([pledge]) => isLentAgainst(coin, pledge))
        .map(([pledge, rates]) => ({
          ...ratesShown(rates),
          borrowCoin: numberOf(call, coin),
          borrowCoinName: coin,
          pledgeCoin: numberOf(call, pledge),
          pledgeCoinName: pledge,
          onlyShowMe: false,
          onceMinBorrow: least,
          userMaxBorrowable: plain(world.pledges.canBorrow(user.userId, coin)),
        })),
    ),
  }
}

export const pledgeBorrowCoin: Method = (call) => {
  const { world, user, need } = call
  const offer = pledgeOffers.find(({ id }) => id === need('borrowCycleId'))
  if (!offer || coinNumbered(call, need('borrowCoin')) !== offer.coin)
    throw new Refused('2001', 'That coin is not lent for that term')
  const [borrowed, pledged] = [readNumber(need('borrowNumber'), 8), readNumber(need('pledgeNumber'), 8)]
  world.pledges.take(user.userId, offer, borrowed, coinNumbered(call, need('pledgeCoin')), pledged)
  call.message = { zh: '借款成功', en: 'Borrowed' }
}

/** The type 1 adds to the pledge, 2 takes out of it. */
export const adjustPledgeRate: Method = (call) => {
  const order = orderOf(call)
  if (coinNumbered(call, call.need('coin')) !== order.pledgeCoin)
    throw new Refused('2001', 'The pledge is another coin')
  const amount = readNumber(call.need('number'), 8)
  call.world.pledges.adjust(order, call.need('type', '1', '2') === '1' ? amount : negative(amount))
  call.message = { zh: '调整成功', en: 'Pledge changed' }
}

export const repayment: Method = (call) => {
  call.world.pledges.repay(orderOf(call), readNumber(call.values.repaymentAmount ?? '', 8))
  call.message = { zh: '还款成功', en: 'Repaid' }
}
