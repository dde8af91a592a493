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

  constructor(private readonly now: () => number) {}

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
