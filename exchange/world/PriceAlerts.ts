import { Refused } from './Refused'
import type { SpotMarket } from './SpotMarket'
import type { User } from './users'

const most = 10
const hour = 3600_000

export interface PriceAlert {
  id: number
  /** BTC/USDT */
  marketName: string
  /** As the user wrote it. */
  warnPrice: string
  /** 1 by text message, 2 in the app, 3 both. */
  noticeType: number
  /** 1 when the price rises to it, 0 when it falls. */
  dir: number
  /** 0 once, 1 once a day, 2 once an hour. */
  frequency: number
}

interface Kept extends PriceAlert {
  user: User
  /** When it last told the user. */
  told?: number
}

/** The prices at which users want to be told. */
export class PriceAlerts {
  #all: Kept[] = []
  #count = 0

  constructor(private readonly now: () => number) {}

  of({ userId }: User, market?: SpotMarket): PriceAlert[] {
    return this.#all.filter(({ user, marketName }) => user.userId === userId && (!market || marketName === market.name))
  }

  /** Without a direction the present price tells it. */
  add(user: User, market: SpotMarket, wanted: Omit<PriceAlert, 'id' | 'marketName' | 'dir'> & { dir?: number }): void {
    const price = Number(wanted.warnPrice)
    if (!Number.isFinite(price))
      throw new Refused('2001', { zh: `${wanted.warnPrice}不是数字`, en: `${wanted.warnPrice} is no number` })
    if (price <= 0)
      throw new Refused('2001', { zh: '请输入正确的提醒价格', en: 'Enter the price at which you want to be told.' })
    if (this.of(user, market).length >= most)
      throw new Refused('2002', {
        zh: `每个交易对最多设置${most}条提醒，请先删除一条`,
        en: `A market can have ${most} alerts. Delete one first.`,
      })
    const dir = wanted.dir ?? Number(price > market.last)
    this.#all.push({ ...wanted, user, id: ++this.#count, marketName: market.name, dir })
  }

  remove({ userId }: User, ids: readonly number[]): void {
    this.#all = this.#all.filter(({ user, id }) => user.userId !== userId || !ids.includes(id))
  }

  /** Tells those whose price has come. */
  follow({ name, last }: SpotMarket): void {
    for (const alert of this.#all) {
      if (alert.marketName !== name) continue
      const price = Number(alert.warnPrice)
      if (alert.dir === 1 ? last < price : last > price) continue
      const pause = alert.frequency === 2 ? hour : 24 * hour
      if (alert.told !== undefined && this.now() - alert.told < pause) continue
      alert.told = this.now()
      if (!alert.frequency) this.remove(alert.user, [alert.id])
      this.#tell(alert, last)
    }
  }

  #tell({ user, noticeType, marketName, warnPrice }: Kept, last: number): void {
    const ways = []
    if (noticeType !== 2 && user.mobileNumber) ways.push(`by a message to ${user.countryCode} ${user.mobileNumber}`)
    if (noticeType !== 1 || !ways.length) ways.push('in the app')
    console.log(`Tells ${user.userName} ${ways.join(' and ')}: ${marketName} is at ${last}, as wanted (${warnPrice})`)
  }
}
