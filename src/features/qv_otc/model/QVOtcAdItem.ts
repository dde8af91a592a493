import { asText, number, or, record, text, textOrEmpty, truth, whole, wholeId } from 'platform/read'

/** An offer of somebody. */
export const QVOtcAdItem = record({
  id: or(wholeId, 0),
  userId: or(wholeId, -1),
  nickName: textOrEmpty,
  headUrl: textOrEmpty,
  userType: or(whole, 0),
  payWay: or(text, undefined),
  /** 1: the advertiser buys, so the user sells. 2: the user buys. */
  type: or(whole, 0),
  price: textOrEmpty,
  moneyUnit: textOrEmpty,
  amountUnit: textOrEmpty,
  minMoney: textOrEmpty,
  maxMoney: textOrEmpty,
  /** What one order may be for at most, as things stand. */
  maxMoney2: textOrEmpty,
  minAmount: textOrEmpty,
  maxAmount: textOrEmpty,
  remark: textOrEmpty,
  online: truth,
  authLevel: whole,
  registerDays: or(whole, 0),
  last30dBuyTradeTimesLimit: or(number, 0),
  merchantOrderLimit: or(asText, '0'),
  hasOpenPriceProtect: or(truth, false),
  /** For how many hours coins may be held back. */
  priceProtectLimit: or(number, 0),
  payWayAddr: textOrEmpty,
  /** 1 on sale, 2 taken down, 3 sold out. */
  status: or(whole, undefined),
  marketName: textOrEmpty,
  amount: textOrEmpty,
  completeAmount: textOrEmpty,
  createTimeShow: textOrEmpty,
  /** A floating price: how it stands to the market's, and the worst that the advertiser accepts. */
  floatPer: textOrEmpty,
  minPrice: textOrEmpty,
  maxPrice: textOrEmpty,
})
export type QVOtcAdItem = ReturnType<typeof QVOtcAdItem>

/** The user sells to this one. */
export const isSale = ({ type }: Pick<QVOtcAdItem, 'type'>): boolean => type === 1
export const payWaysOf = ({ payWay }: Pick<QVOtcAdItem, 'payWay'>): number[] =>
  payWay ? payWay.split(',').map(Number) : []
export const isCertified = ({ userType }: Pick<QVOtcAdItem, 'userType'>): boolean => userType === 3 || userType === 4

const signs: Record<string, string> = {
  CNY: '¥',
  USD: '$',
  HKD: 'HK$',
  INR: '₹',
  MOP: 'MOP$',
  TRY: '₺',
  RUB: '₽',
  AED: 'د.إ',
  MYR: 'RM',
  IDR: 'Rp',
  VND: '₫',
}
export const signOf = (fiat: string): string => signs[fiat] ?? ''
