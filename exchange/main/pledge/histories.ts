import type { Method } from '../../call'
import { history, hourRate, shownTime } from '../../shared/pledges'
import { plain } from '../../shared/valuation'
import { isAbove, negative } from '../../world/Ledger'
import { percentOf } from '../../world/PledgeLoans'

export const loanHistory: Method = (call) => ({
  data: history(call, (order) => [order]).map(
    ([{ id, offer, pledgeCoin, borrowed, pledged, time, expiry, status }]) => ({
      orderNo: id,
      status,
      loanTime: shownTime(time),
      lastRepayTime: shownTime(expiry),
      borrowCoinName: offer.coin,
      borrowNumber: plain(borrowed),
      borrowDay: offer.days,
      hourRate: hourRate(offer),
      pledgeCoinName: pledgeCoin,
      pledgeNumber: plain(pledged),
    }),
  ),
})

export const repaymentHistory: Method = (call) =>
  history(call, ({ repayments }) => repayments).map(([order, { time, principal, interest, released }]) => ({
    orderNo: order.id,
    borrowTime: shownTime(order.time),
    repayTime: shownTime(time),
    repayCoin: order.offer.coin,
    repayNumber: plain(principal.plus(interest)),
    repayPrincipal: plain(principal),
    repayInterest: plain(interest),
    pledgeCoin: order.pledgeCoin,
    pledgeDepositReleasedNumber: plain(released),
  }))

export const pledgeRateAdjustmentHistory: Method = (call) =>
  history(call, ({ adjustments }) => adjustments).map(([order, { time, amount, before, after }]) => ({
    orderNo: order.id,
    adjustmentTime: shownTime(time),
    pledgeCoin: order.pledgeCoin,
    borrowCoin: order.offer.coin,
    type: isAbove(amount) ? '1' : '2',
    adjustedNumber: plain(isAbove(amount) ? amount : negative(amount)),
    beforePledgeRate: percentOf(before),
    afterPledgeRate: percentOf(after),
  }))

/** The pledges that were sold. */
export const forceRepayHistory: Method = (call) =>
  history(call, ({ sale }) => (sale ? [sale] : [])).map(([order, { time, interest, rest, missing }]) => ({
    orderNo: order.id,
    status: order.status,
    forceRepayTime: shownTime(time),
    pledgeCoinName: order.pledgeCoin,
    pledgeNumber: plain(order.pledged),
    borrowCoinName: order.offer.coin,
    borrowNumber: plain(order.borrowed),
    interest: plain(interest),
    balance: plain(rest),
    liabilities: plain(missing),
  }))
