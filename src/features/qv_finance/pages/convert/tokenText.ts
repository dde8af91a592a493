import { StringUtil } from 'qv_common/utils/StringUtil'
import { localized } from '../../assets/localized'
import { coinOf } from '../../calls/convert'

/** "BTC under audit" for BTCK; the only coin that is none of these tokens is USDT. */
export const tokenText = (coin: string): string => (coin === 'USDT' ? coin : `${coinOf(coin)} ${localized('待审计')}`)

/** Amounts as the conversions show and send them: 100 is "100.0", and nothing is rounded. */
export const amountText = (amount: string | number): string =>
  StringUtil.doubleText(StringUtil.filterZero(String(amount)))
