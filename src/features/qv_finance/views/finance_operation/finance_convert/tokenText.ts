import { localized } from '../../../common/localized'
import { coinOf } from '../../../model/convert'

/** "BTC under audit" for BTCK; the only coin that is none of these tokens is USDT. */
export const tokenText = (coin: string): string => (coin === 'USDT' ? coin : `${coinOf(coin)} ${localized('待审计')}`)
