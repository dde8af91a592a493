import { type Account, decimal, type Ledger, zero } from '../world/Ledger'
import type { User } from '../world/users'

type Amounts = Record<string, string>

/** What people start with; everyone who is not named here has a little. */
const first: Record<string, [Account, Amounts][]> = {
  full: [
    ['spot', { USDT: '100000', DQ: '800000', BTC: '2.5', ETH: '30', QV: '10000', XRP: '5000', LTC: '10', TRX: '0.6' }],
    ['spot', { USDTK: '500', BTCK: '0.1', ETHK: '2', NEW: '3', HALT: '1' }],
    ['cross', { USDT: '20000', BTC: '0.5', ETH: '5' }],
    ['lever BTC/USDT', { USDT: '10000', BTC: '0.4' }],
    ['lever ETH/USDT', { USDT: '5000' }],
    ['futures 1', { USDT: '50000', BTC: '0.2', KUSD: '10000' }],
    ['futures 2', { DQ: '200000' }],
    ['futures 3', { BTC: '1', ETH: '10' }],
    ['second contract', { USDT: '10000' }],
    ['coupons bonus', { USDT: '200', QV: '50' }],
    ['coupons deduction', { USDT: '30' }],
  ],
  new: [],
  margin: [
    ['spot', { USDT: '5000', BTC: '0.2', ETH: '2', QV: '500', DQ: '10000' }],
    ['cross', { USDT: '3000' }],
    ['lever QV/DQ', { QV: '1000', DQ: '8000' }],
    ['lever BTC/DQ', { DQ: '8000' }],
    ['lever ETH/DQ', { DQ: '8000' }],
    ['lever BTC/USDT', { USDT: '1000' }],
    ['lever ETH/USDT', { USDT: '1000' }],
    ['lever QV/USDT', { USDT: '1000' }],
  ],
}
const stock: [Account, Amounts][] = [['spot', { USDT: '1000000', BTC: '50', ETH: '600', DQ: '8000000' }]]
for (const shop of ['shop2', 'shop3', 'shop4']) first[shop] = stock

const some: [Account, Amounts][] = [
  ['spot', { USDT: '5000', BTC: '0.2', ETH: '2', QV: '500', DQ: '10000' }],
  ['futures 1', { USDT: '1000', KUSD: '10000' }],
  ['second contract', { USDT: '1000' }],
]

/** Brings what a user has free to what they start with, as if it had been there since a time. */
export function fillAccounts(ledger: Ledger, { userId, userName }: User, time: number): void {
  for (const [account, amounts] of first[userName.replace('@example.com', '')] ?? some)
    for (const [coin, amount] of Object.entries(amounts)) {
      const missing = decimal(amount).minus(ledger.balance(userId, account, coin).available)
      if (missing.compare(zero) !== 0) ledger.enter(userId, account, coin, 'opening', { available: missing }, { time })
    }
}
