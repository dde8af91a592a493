import type { Method } from '../../call'
import { hourRate, numberOf, orderOf, shownTime } from '../../shared/pledges'
import { pageOf } from '../../shared/records'
import { inMoney, plain } from '../../shared/valuation'
import { decimal, zero } from '../../world/Ledger'
import { type PledgeOrder, percentOf } from '../../world/PledgeLoans'

/** A debt that a sale has left is not over. */
const isOpen = ({ status }: PledgeOrder) => status === '1' || status === '6'

/** Everything pledged and everything owed, in each money. */
export const accountInfo: Method = ({ world, user }) => {
  let [pledged, owed] = [zero, zero]
  for (const order of world.pledges.of(user.userId)) {
    const { pledge, debt } = world.pledges.figures(order)
    pledged = pledged.plus(pledge.times(world.worth(order.pledgeCoin)))
    owed = owed.plus(debt.times(world.worth(order.offer.coin)))
  }
  const [all, debts] = [inMoney(world, pledged), inMoney(world, owed)]
  return {
    totalPledgeBtc: all.btc,
    totalPledgeDq: all.cny,
    totalPledgeUsdt: all.usd,
    totalBorrowBtc: debts.btc,
    totalBorrowDq: debts.cny,
    totalBorrowUsdt: debts.usd,
  }
}

/** The type 1 asks for those in loan, 2 for the completed ones. */
export const pledgeOrderList: Method = ({ world, user, need, values }) => {
  const wantsOpen = need('type', '1', '2') === '1'
  const orders = world.pledges.of(user.userId).filter((order) => isOpen(order) === wantsOpen)
  return {
    data: pageOf(orders, values).map((order) => {
      const { offer, pledgeCoin, pledged, borrowed, status } = order
      const { pledge, principal, interest, rate } = world.pledges.figures(order)
      return {
        orderNo: order.id,
        orderName: `${pledgeCoin}/${offer.coin}`,
        status,
        borrowCoin: offer.coin,
        borrowNumber: plain(borrowed),
        borrowDate: shownTime(order.time),
        borrowCycle: offer.days,
        interests: plain(
          order.repayments.reduce(
            (all, one) => all.plus(one.interest),
            interest.plus(order.sale?.paidInterest ?? zero),
          ),
        ),
        pledgeCoin,
        pledgeNumber: plain(wantsOpen ? pledge : pledged),
        pledgeRate: status === '1' ? percentOf(rate) : '--',
        remainingPrincipal: plain(principal),
        remainingInterest: plain(interest),
      }
    }),
  }
}

export const pledgeRecordDetail: Method = (call) => {
  const { world, user } = call
  const order = orderOf(call)
  const { offer, pledgeCoin, pledged, status } = order
  const { pledge, principal, interest, debt, rate, removable } = world.pledges.figures(order)
  return {
    orderNo: order.id,
    status,
    pledgeTime: shownTime(order.time),
    expiryTime: shownTime(order.expiry),
    repayTime: shownTime(order.endTime),
    pledgeCoin,
    pledgeCoinId: numberOf(call, pledgeCoin),
    pledgeNumber: plain(isOpen(order) ? pledge : pledged),
    borrowCoin: offer.coin,
    totalLiability: plain(debt),
    remainingPrincipal: plain(principal),
    remainingInterest: plain(interest),
    hourRate: hourRate(offer),
    interestTime: order.hours,
    currentPledgeRate: status === '1' ? percentOf(rate) : '--',
    forceRepayPledgeRate: percentOf(decimal(world.pledges.ratesOf(order).force), 0),
    available: plain(world.ledger.balance(user.userId, 'spot', pledgeCoin).available),
    maxRemovableNumber: plain(removable),
  }
}
