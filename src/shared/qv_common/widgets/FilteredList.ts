import { observed } from 'platform/PageState'
import { CommonOrderFilter, type FilterOptions } from '../dialog/CommonOrderFilter'
import type { OrderFilterModel } from '../dialog/OrderFilterModel'
import { withLoading } from '../network/withLoading'
import type { PagedList } from './PagedList'

/** Records under a filter. Both change together, when the new records have come: what is shown always belongs together. */
export class FilteredList<F extends object, T> {
  list: PagedList<T>
  #next?: PagedList<T>

  constructor(
    public filter: F,
    protected readonly listOf: (filter: F) => PagedList<T>,
  ) {
    this.list = listOf(filter)
    observed(this)
  }

  /** When the records can't be had, that is shown with a way to try again; with `undoes` all stays as it is. */
  readonly choose = async (change: Partial<F>, { undoes = false } = {}): Promise<void> => {
    const filter = { ...this.filter, ...change }
    const next = this.listOf(filter)
    this.#next = next
    const hasCome = await withLoading(true, next.onRefresh)
    // Something else may have been chosen meanwhile.
    if (this.#next !== next || (undoes && !hasCome)) return
    this.filter = filter
    this.list = next
  }
}

/** What the filter sheet has given back; empty as long as it was not used. */
export type SheetFilter = Partial<OrderFilterModel>

/** Records under the filter of the sheet that a `FilterButton` opens. */
export class SheetFilteredList<T> extends FilteredList<SheetFilter, T> {
  constructor(
    listOf: (filter: SheetFilter) => PagedList<T>,
    /** What the sheet offers. */
    private readonly options: () => FilterOptions,
  ) {
    super({}, listOf)
  }

  readonly filterButtonOnTap = async (): Promise<void> => {
    const filter = await CommonOrderFilter.show(this.filter, this.options())
    if (filter) await this.choose(filter)
  }
}
