import { number, or, record, text, textOrEmpty, truth, whole, wholeId } from 'platform/read'

/** What others see of a trader. */
export const QVOtcUser = record({
  userId: or(wholeId, undefined),
  registerTime: or(whole, 0),
  nickName: textOrEmpty,
  headUrl: textOrEmpty,
  realName: textOrEmpty,
  /** 2 a merchant, 3 and 4 a certified one. */
  type: or(number, 0),
  /** 1 while an application to become a certified merchant is checked. */
  status: or(number, 0),
  stopAcceptOrder: or(truth, false),
  last30dBuyTradeTimes: or(number, 0),
  firstTradeTime: or(number, undefined),
  userName: textOrEmpty,
  /** What a merchant has deposited. */
  earnest: textOrEmpty,
  hasEmailAuthen: or(truth, false),
  hasMobileAuthen: or(truth, false),
  hasAdvancedAuthen: or(truth, false),
  last30dTradeTimes: or(number, 0),
  last30dTradeRatio: or(text, '0'),
  totalTradeTimes: or(number, 0),
  /** The fiats that a merchant may trade in, joined by commas; without it all of them. */
  flatcurrency: or(text, undefined),
})
export type QVOtcUser = ReturnType<typeof QVOtcUser>

const day = 86_400_000
/** For how many days somebody has had an account. */
export const daysHere = ({ registerTime }: QVOtcUser): number => Math.floor((Date.now() - registerTime) / day)

export const isMerchant = ({ type }: QVOtcUser): boolean => type >= 2 && type <= 4
export const isAuthMerchant = ({ type }: QVOtcUser): boolean => type === 3 || type === 4
