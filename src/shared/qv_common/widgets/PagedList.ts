import { reaction } from 'mobx'
import { type End, observed } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { moneyMoves } from '../network/moneyMoves'
import { unasked } from '../network/unasked'

/** The page asked for, as request parameters. */
export interface PageParams {
  pageIndex: string
  pageSize: string
  dataType: string
  /** For servers that page by cursor: what came along with the page before. */
  perId?: string
}

/** The records of a page, with the place where the next one begins if the server says it: an empty one ends their kind. */
type Page<T> = readonly T[] & { perId?: string }

/** Fetches a page; nothing, or an error, when that fails. */
export type GetPage<T> = (page: PageParams) => Promise<Page<T> | undefined>

const first: { pageIndex: number; type: number; perId?: string } = { pageIndex: 1, type: 0 }

export interface PagedListOptions<T> {
  pageSize?: number
  /** The kinds of records that the server keeps apart, in the order shown. */
  dataTypes?: readonly number[]
  /**
   * Tells records apart. New ones push those before them to later pages, where they would come again. A record for which
   * it gives nothing is like no other.
   */
  idOf?: (record: T) => unknown
  /**
   * Records leave the list, too. Those after them move to earlier pages. So the last page is asked for again with the
   * next one, and all pages are when it begins with another record than before.
   */
  mayShrink?: boolean
  /** False where payments and orders change nothing: what somebody reads stays where it is. */
  followsMoney?: boolean
}

/**
 * The records of one filter, page by page. Another filter gets another list: a late answer for the old one is written
 * where nobody looks.
 */
export class PagedList<T> {
  /** Nothing until the first page has come. */
  recordList: readonly T[] | undefined = undefined
  hasMore = true
  /** The last request failed; what came before it stays. */
  failed = false
  #next = first
  /** Where the last page began, and what came before it. */
  #last: { next: typeof first; before: readonly T[] } = { next: first, before: [] }
  #running?: object
  #renewed?: Promise<boolean>

  readonly #pageSize: number
  readonly #dataTypes: readonly number[]
  readonly #idOf?: (record: T) => unknown
  readonly #mayShrink?: boolean
  readonly #followsMoney: boolean

  constructor(
    private readonly getPage: GetPage<T>,
    { pageSize = 20, dataTypes = [0], idOf, mayShrink, followsMoney = true }: PagedListOptions<T> = {},
  ) {
    this.#pageSize = pageSize
    this.#dataTypes = dataTypes
    this.#idOf = idOf
    this.#mayShrink = mayShrink
    this.#followsMoney = followsMoney
    observed(this)
  }

  /** Loads the first page unless that has been done. */
  readonly start = (): void => {
    if (!this.recordList && !this.#running) void this.onRefresh()
  }

  /**
   * Loads the first page unless that has been done, and all anew whenever money may have moved, until the returned end is
   * called. What has been done leaves a record: without an answer the user looks here for it.
   */
  readonly follow = (): End => {
    this.start()
    let end: End | undefined
    const stop = reaction(
      () => this.#followsMoney && moneyMoves.count,
      () => {
        end?.()
        end = untilDone(3000, this.renew)
      },
    )
    return () => {
      stop()
      end?.()
    }
  }

  /** Loads from the first page on. False when it failed. */
  readonly onRefresh = (): Promise<boolean> => {
    this.failed = false
    return this.load(this.getPage, first, [])
  }

  /**
   * Loads anew as many records as are shown, so that none of them moves away under a finger. It fails without a word: who
   * wants the list pulls it.
   */
  readonly renew = (): Promise<boolean> => {
    const getPage: GetPage<T> = (page) => unasked(() => this.getPage(page))
    this.#renewed = this.load(getPage, first, [], this.recordList?.length || 1)
    return this.#renewed
  }

  /** Ends with the last renewal, whoever has begun it. */
  async settled(): Promise<void> {
    await this.#renewed
  }

  /** Takes out what has left the list for certain, before the server is asked again. */
  readonly drop = (record: T): void => {
    const others = (records: readonly T[]) => records.filter((one) => one !== record)
    this.recordList = this.recordList && others(this.recordList)
    this.#last = { ...this.#last, before: others(this.#last.before) }
  }

  /** Adds the next page. After a failure that is the page which failed. */
  readonly onLoading = async (): Promise<boolean> => {
    if (this.#running) return true
    const { recordList = [] } = this
    const atLeast = recordList.length + 1
    if (!this.#mayShrink) return this.load(this.getPage, this.#next, recordList, atLeast)
    const { next, before } = this.#last
    return this.load(this.getPage, next, before, atLeast, recordList[before.length])
  }

  private unknown(page: readonly T[], records: readonly T[]): readonly T[] {
    const idOf = this.#idOf
    if (!idOf) return page
    const known = new Set(records.map(idOf))
    return page.filter((record) => idOf(record) === undefined || !known.has(idOf(record)))
  }

  /** Some servers answer with their last page whenever a later one is asked for. */
  private isRepeated([record]: readonly T[], [before]: readonly T[]): boolean {
    const id = record && this.#idOf?.(record)
    return id !== undefined && !!before && id === this.#idOf?.(before)
  }

  /** Where `begins` isn't the first record that comes, it loads from the first page on. */
  private async load(
    getPage: GetPage<T>,
    next: typeof first,
    records: readonly T[],
    atLeast = 1,
    begins?: T,
  ): Promise<boolean> {
    const run = {}
    const had = records.length
    let last = this.#last
    let isSure = !begins || next === first
    this.#running = run
    let before: readonly T[] = []
    for (;;) {
      let page = await getPage({
        pageIndex: String(next.pageIndex),
        pageSize: String(this.#pageSize),
        dataType: String(this.#dataTypes[next.type]),
        perId: next.perId,
      }).catch((error) => console.warn(`A page of records failed: ${error}`))
      // A refresh has begun meanwhile.
      if (this.#running !== run) return true
      if (page && !isSure && !this.isRepeated(page, [begins as T])) return this.load(getPage, first, [], atLeast)
      isSure = true
      if (page && this.isRepeated(page, before)) page = []
      if (page?.length) last = { next, before: records }
      const isLast = page?.perId === ''
      const isEnd = isLast || (page && page.length < this.#pageSize)
      const nextType = isEnd && next.type < this.#dataTypes.length - 1
      if (page) {
        before = nextType ? [] : page
        records = [...records, ...this.unknown(page, records)]
        next = nextType
          ? { ...first, type: next.type + 1 }
          : { ...next, pageIndex: next.pageIndex + 1, perId: page.perId }
      }
      if (nextType || (page?.length && !isLast && records.length < atLeast)) continue
      this.#running = undefined
      this.failed = !page
      // A failed refresh leaves what is shown; a later page that fails leaves the fresh ones before it.
      if (!page && records.length === had) return false
      this.recordList = records
      this.hasMore = !page || (page.length > 0 && !isLast)
      this.#next = next
      this.#last = last
      return !!page
    }
  }
}

/** Recent records (data type 0), then, when those run out, the older ones (1). */
export class CommonFinanceBillRecordsBase<T> extends PagedList<T> {
  constructor(getPage: GetPage<T>, options?: Pick<PagedListOptions<T>, 'idOf'>) {
    super(getPage, { ...options, dataTypes: [0, 1] })
  }
}
