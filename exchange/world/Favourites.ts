export interface Favourite {
  id: number
  /** BTC_USDT */
  marketName: string
  createTime: number
}

/** The markets that users keep at hand: one list for spot, one for each contract area. */
export class Favourites {
  readonly #lists = new Map<string, Favourite[]>()
  #count = 0

  constructor(private readonly now: () => number) {
    for (const name of ['BTC_USDT', 'QV_DQ', 'ETH_USDT']) this.add('10001', 'spot', name)
    this.add('10001', 'usdt', 'BTC_USDT')
    // As many as the client allows.
    for (let i = 1; i <= 40; i++) this.add('10017', 'spot', `C${String(i).padStart(3, '0')}_USDT`)
    for (const coin of ['BTC', 'ETH']) this.add('10017', 'usdt', `${coin}_USDT`)
  }

  of(userId: string, area: string): readonly Favourite[] {
    return this.#lists.get(`${userId} ${area}`) ?? []
  }

  add(userId: string, area: string, name: string): void {
    const marketName = name.toUpperCase()
    const list = this.of(userId, area)
    if (list.some((one) => one.marketName === marketName)) return
    this.#lists.set(`${userId} ${area}`, [...list, { id: ++this.#count, marketName, createTime: this.now() }])
  }

  remove(userId: string, area: string, name: string): void {
    const list = this.of(userId, area).filter(({ marketName }) => marketName !== name.toUpperCase())
    this.#lists.set(`${userId} ${area}`, list)
  }
}
