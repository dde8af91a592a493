import type { Method } from '../call'
import { checkWithdrawal } from '../shared/passwords'
import { decimal } from '../world/Ledger'

/** A member x2y is how much of y one x is worth. CNY has the value of DQ, and USD that of USDT. */
export const getFiatCurrencyExchangeRates: Method = ({ world }) => {
  const worth = {
    usd: decimal(1),
    usdt: decimal(1),
    dq: world.worth('DQ'),
    cny: world.worth('DQ'),
    btc: world.worth('BTC'),
  }
  const rate = (from: keyof typeof worth, to: keyof typeof worth) => [
    `${from}2${to}`,
    worth[from].over(worth[to]).toString(),
  ]
  return Object.fromEntries([
    ...[rate('usd', 'usdt'), rate('dq', 'usdt'), rate('cny', 'usdt'), rate('btc', 'usdt')],
    ...[rate('usd', 'dq'), rate('usdt', 'dq'), rate('cny', 'dq'), rate('btc', 'dq')],
    ...[rate('usd', 'btc'), rate('usdt', 'btc'), rate('dq', 'btc'), rate('cny', 'btc')],
  ])
}

/** Every coin, with what can be done with it. Audit tokens name what they stand for. */
export const supportCurrencyList: Method = ({ world }) =>
  [...world.coins.values()].map(({ code, digits, isOpen, auditOf }) => ({
    currencyType: code,
    unitTag: code,
    unitDecimal: digits,
    isCanWithdraw: isOpen,
    isCanRecharge: isOpen,
    ...(auditOf && { auditFundsType: auditOf }),
  }))

/** Takes back a withdrawal that still waits for its review. */
export const doCoinCancel: Method = (call) => {
  call.world.withdrawals.cancel(call.user.userId, call.need('did'))
  call.message = { zh: '已取消提现', en: 'The withdrawal was cancelled' }
}

export const setupWhiteAddress: Method = (call) => {
  const saved = call.world.withdrawals.saved(call.user.userId, call.need('receiveAddressId'))
  const isWhite = call.need('type', '1', '0') === '1'
  checkWithdrawal(call)
  saved.isWhite = isWhite
  call.message = { zh: '白名单已更新', en: 'The white list was changed' }
}

/** Closing the door takes one code, opening it all that a withdrawal takes. */
export const setupWhiteAddressMode: Method = (call) => {
  const { world, user, values } = call
  const isOn = call.need('whiteAddressMode', 'true', 'false') === 'true'
  if (!isOn) checkWithdrawal(call)
  else if (user.googleSecret) world.codes.checkAuthenticator(values.googleCode)
  else world.codes.check(user.email || user.mobileNumber, values.dynamicCode)
  user.addressWhiteMode = isOn
  call.message = isOn
    ? { zh: '已开启白名单', en: 'The white list is on' }
    : { zh: '已关闭白名单', en: 'The white list is off' }
}
