import type { Decimal } from 'qv_common/utils/NumUtil'
import { decimal } from '../world/Ledger'
import type { World } from '../world/World'

/** An amount in plain digits, eight behind the point at most. */
export const plain = (amount: Decimal): string => decimal(amount.formatNum(8)).toString()

/** A value in USDT as it is shown in other money. */
export function inMoney({ worth }: World, value: Decimal): { usd: string; cny: string; btc: string } {
  return {
    usd: value.formatNum(2),
    cny: value.over(worth('DQ')).formatNum(2),
    btc: value.over(worth('BTC')).formatNum(8),
  }
}
