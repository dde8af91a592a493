import type { Decimal } from 'qv_common/utils/NumUtil'
import { miniApps, type Prop, props } from '../seed/miniApps'
import { decimal, isAbove, type Ledger, negative } from './Ledger'
import { Refused } from './Refused'

/** The mini-apps that are published, and what they sell. */
export class MiniApps {
  /** The number of each one's newest version. */
  readonly versions = new Map(miniApps.map(({ appId }) => [appId, 1]))

  constructor(private readonly ledger: Ledger) {}

  owned = (userId: string, { code }: Prop): Decimal => this.ledger.balance(userId, 'props', code).available

  /** Sells some to a user, or takes them back, at the price that the user has seen. */
  exchange(userId: string, goodsId: number, isSale: boolean, { amount, price }: { amount: Decimal; price: Decimal }) {
    const prop = props.find((one) => one.goodsId === goodsId)
    if (!prop) throw new Refused('1002', { zh: '没有该商品', en: 'There is no such thing' })
    if (price.compare(decimal(prop.price)))
      throw new Refused('2041', { zh: '价格已变化，请重试', en: 'The price has changed. Please try again' })
    if (!isAbove(amount) || !Number.isInteger(amount.toNumber()))
      throw new Refused('2003', { zh: '数量必须为正整数', en: 'Only whole ones can be had' })
    const sum = amount.times(price)
    const [money, things] = isSale ? [sum, negative(amount)] : [negative(sum), amount]
    // What is short refuses it before anything has been written.
    const steps = [
      () => this.ledger.enter(userId, 'spot', 'USDT', 'props', { available: money }, { reference: prop.code }),
      () => this.ledger.enter(userId, 'props', prop.code, 'props', { available: things }),
    ]
    for (const step of isSale ? steps.reverse() : steps) step()
  }
}
