import type { Decimal } from 'qv_common/utils/NumUtil'
import { hour } from './Clock'
import type { Coin } from './Coin'
import { decimal, isAbove, type Ledger, negative, smaller, zero } from './Ledger'
import { Refused } from './Refused'

/** What is worth less can't be traded, and may be turned into the exchange's own coin. */
const smallValue = decimal(5)
const smallFee = decimal('0.02')

export interface SmallConversion {
  userId: string
  coin: string
  amount: Decimal
  received: Decimal
  fee: Decimal
  time: number
}

/** Turns coins of the spot account into others at once: audit tokens, and what is too small to trade. */
export class Conversions {
  readonly small: SmallConversion[] = []
  /** How much of the USDT that is looked into a user may still set free; others have a little. */
  readonly #quotas = new Map<string, Decimal>()
  /** Who has theirs set free every day. */
  readonly automatic = new Set<string>()

  constructor(
    private readonly ledger: Ledger,
    private readonly coins: Map<string, Coin>,
    private readonly worth: (coin: string) => Decimal,
    private readonly now: () => number,
  ) {}

  quota = (userId: string): Decimal => this.#quotas.get(userId) ?? decimal(200)

  /** How many of one coin another one brings. An audit token becomes that of USDT, which becomes USDT. */
  price(from: string, to: string): Decimal {
    const isFine = this.coins.get(from)?.auditOf && (from === 'USDTK' ? to === 'USDT' : to === 'USDTK')
    if (!isFine) throw new Refused('2001', { zh: '不支持该兑换', en: 'These cannot be converted' })
    return this.worth(from).over(this.worth(to))
  }

  convert(userId: string, from: string, to: string, amount: Decimal): void {
    const received = decimal(amount.times(this.price(from, to)).formatNum(8))
    if (!isAbove(received)) throw new Refused('2003', { zh: '兑换数量过小', en: 'The amount is too small' })
    if (to === 'USDT') {
      const left = this.quota(userId).minus(received)
      if (left.compare(zero) < 0) throw new Refused('2031', { zh: '超出兑换额度', en: 'More than your quota' })
      this.ledger.enter(userId, 'spot', from, 'convert', { available: negative(amount) })
      this.#quotas.set(userId, left)
    } else this.ledger.enter(userId, 'spot', from, 'convert', { available: negative(amount) })
    this.ledger.enter(userId, 'spot', to, 'convert', { available: received })
  }

  /** Sets free what the quotas of those allow who have asked for it. */
  runAutomatic(): void {
    for (const userId of this.automatic) {
      const amount = smaller(this.ledger.balance(userId, 'spot', 'USDTK').available, this.quota(userId))
      if (isAbove(amount)) this.convert(userId, 'USDTK', 'USDT', amount)
    }
  }

  /** The balances that are too small to trade, with what they bring. */
  smallOnes(userId: string) {
    return [...this.coins.values()].flatMap(({ code, auditOf, isOpen }, index) => {
      const { available } = this.ledger.balance(userId, 'spot', code)
      const value = available.times(this.worth(code))
      if (auditOf || !isOpen || code === 'QV' || !isAbove(value) || isAbove(value, smallValue)) return []
      const received = decimal(value.over(this.worth('QV')).formatNum(8))
      const fee = decimal(received.times(smallFee).formatNum(8))
      return [{ id: index + 1, coin: code, amount: available, received, fee }]
    })
  }

  convertSmall(userId: string, ids: readonly number[]): void {
    const chosen = this.smallOnes(userId).filter(({ id }) => ids.includes(id))
    if (!ids.length || chosen.length < new Set(ids).size)
      throw new Refused('2001', { zh: '所选币种不可兑换', en: 'Not all of these can be converted' })
    if (chosen.length > 10) throw new Refused('2032', { zh: '单次最多10个币种', en: 'No more than 10 coins at once' })
    const last = this.small.findLast((one) => one.userId === userId)
    if (last && this.now() - last.time < 4 * hour)
      throw new Refused('2033', { zh: '4小时内只能兑换一次', en: 'You can convert once in 4 hours' })
    for (const { coin, amount, received, fee } of chosen) {
      this.ledger.enter(userId, 'spot', coin, 'exchange', { available: negative(amount) })
      this.ledger.enter(userId, 'spot', 'QV', 'exchange', { available: received.minus(fee) })
      this.small.push({ userId, coin, amount, received, fee, time: this.now() })
    }
  }
}
