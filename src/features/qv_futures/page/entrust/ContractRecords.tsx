import { observer } from 'mobx-react-lite'
import { PageState } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { FilteredList } from 'qv_common/widgets/FilteredList'
import { PagedList, type PageParams } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVCommonSpinner } from 'qv_common/widgets/QVCommonSpinner'
import type { ReactElement, ReactNode } from 'react'
import { localized } from '../../common/localized'
import { searchMarket } from '../pickers'

/** Whose records are shown, and of which market at first. */
export interface RecordSource {
  /** 1 the futures back end, 2 the second contract. */
  type: number
  currency: string
  exchange: string
  futuresAccountType: string
  currencyType: string
}

/** What a list is limited to, in the codes that the exchange knows; an empty one means all. */
export interface RecordFilter {
  currency: string
  exchange: string
  side: string
  status: string
  isIsolated: boolean
}

/** BTC_USDT, or nothing for all markets. */
export const symbolOf = ({ currency, exchange }: RecordFilter): string =>
  currency && exchange ? `${currency}_${exchange}`.toUpperCase() : ''

type Load<T> = (filter: RecordFilter, page: PageParams) => Promise<readonly T[] | undefined>

interface Paging {
  /** The exchange keeps the last days apart from what is older, and is asked for both in turn. */
  inRanges?: boolean
}

/** The rows of a back end that pages by time: the next page begins before the last row. */
export const byTime = <T extends { createTime: string }>(rows?: readonly T[]) =>
  rows && Object.assign([...rows], { perId: rows.at(-1)?.createTime })

/** The records of one tab. */
export class ContractRecords<T> extends PageState {
  readonly records: FilteredList<RecordFilter, T>

  constructor(
    readonly source: RecordSource,
    load: Load<T>,
    { inRanges = false }: Paging = {},
  ) {
    super()
    const { currency, exchange } = source
    const first = { currency, exchange, side: '', status: '', isIsolated: false }
    const dataTypes = inRanges ? [0, 1] : [0]
    this.records = new FilteredList<RecordFilter, T>(
      first,
      (filter) => new PagedList((page) => load(filter, page), { dataTypes }),
    )
  }

  /** With `hasAll` the user can also choose all markets. */
  async marketFilterOnTap(hasAll: boolean): Promise<void> {
    const market = await searchMarket(this.source.futuresAccountType, hasAll)
    if (market) this.records.choose(market)
  }
}

/** A filter's choices by their codes. */
export interface Choice {
  name: 'side' | 'status' | 'isIsolated'
  items: readonly (readonly [code: string | boolean, label: string])[]
}

interface Props<T> {
  page: ContractRecords<T>
  /** Whether a market can be chosen, and all of them. */
  market?: 'one' | 'any'
  choices?: readonly Choice[]
  /** At the right of the filters. */
  action?: ReactNode
  children: (record: T, index: number) => ReactElement
}

/** A list of records under the filters that it offers. */
export const ContractRecordsView = observer(<T,>(props: Props<T>) => {
  const { page, market, choices = [], action, children } = props
  const { filter, list, choose } = page.records
  const { currency, exchange } = filter
  return (
    <div className="flex h-full flex-col">
      {(market || choices.length > 0) && (
        <div className="mx-15 flex shrink-0 items-center gap-16 border-dark04 border-b">
          {market && (
            <QVCommonSpinner
              title={currency && exchange ? `${currency}/${exchange}` : localized('全部')}
              onTap={() => page.marketFilterOnTap(market === 'any')}
            />
          )}
          {choices.map(({ name, items }) => (
            <QVCommonSpinner
              key={name}
              title={items.find(([code]) => code === filter[name])?.[1] ?? ''}
              onTap={async () => {
                const models = items.map(([identify, text]) => ({ identify, text }))
                const chosen = await QVActionDialog.show(models, filter[name])
                if (chosen !== undefined && chosen !== filter[name]) choose({ [name]: chosen })
              }}
            />
          ))}
          <span className="ml-auto">{action}</span>
        </div>
      )}
      <div className="min-h-0 flex-1">
        <PagedListView list={list}>{children}</PagedListView>
      </div>
    </div>
  )
})
