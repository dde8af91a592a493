import { observer } from 'mobx-react-lite'
import { PageState } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { FilteredList } from 'qv_common/widgets/FilteredList'
import { type GetPage, PagedList, type PagedListOptions, type PageParams } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVCommonSpinner } from 'qv_common/widgets/QVCommonSpinner'
import { marketNameOf } from 'qv_trade_base/model/marketCoins'
import type { ReactElement, ReactNode } from 'react'
import { localized } from '../../assets/localized'
import { searchMarket } from '../../openPages'
import type { Choice } from './filters'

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
  currency && exchange ? marketNameOf(currency, exchange) : ''

/** The rows of a back end that pages by time: the next page begins before the last row. */
export const byTime = <T extends { createTime: string }>(rows?: readonly T[]) =>
  rows && Object.assign([...rows], { perId: rows.at(-1)?.createTime })

/** The records of one tab. */
export class ContractRecords<T> extends PageState {
  readonly records: FilteredList<RecordFilter, T>

  constructor(
    readonly source: RecordSource,
    load: (filter: RecordFilter, page: PageParams) => ReturnType<GetPage<T>>,
    options: PagedListOptions<T> = {},
  ) {
    super()
    const { currency, exchange } = source
    this.records = new FilteredList<RecordFilter, T>(
      { currency, exchange, side: '', status: '', isIsolated: false },
      (filter) => new PagedList((page) => load(filter, page), options),
    )
  }

  /** With `showAll` the user can also choose all markets. */
  async marketFilterOnTap(showAll: boolean): Promise<void> {
    const market = await searchMarket({ futuresAccountType: this.source.futuresAccountType, showAll })
    if (market) await this.records.choose(market)
  }

  async choiceOnTap({ name, items }: Choice): Promise<void> {
    const { filter, choose } = this.records
    const models = items.map(([identify, text]) => ({ identify, text }))
    const chosen = await QVActionDialog.show(models, filter[name])
    if (chosen !== undefined && chosen !== filter[name]) await choose({ [name]: chosen })
  }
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
  const { filter, list } = page.records
  return (
    <div className="flex h-full flex-col">
      {(market || choices.length > 0) && (
        <div className="mx-15 flex shrink-0 items-center gap-16 border-dark04 border-b">
          {market && (
            <QVCommonSpinner
              title={symbolOf(filter).replace('_', '/') || localized('全部')}
              onTap={() => page.marketFilterOnTap(market === 'any')}
            />
          )}
          {choices.map((choice) => (
            <QVCommonSpinner
              key={choice.name}
              title={choice.items.find(([code]) => code === filter[choice.name])?.[1] ?? ''}
              onTap={() => page.choiceOnTap(choice)}
            />
          ))}
          <span className="ml-auto shrink-0">{action}</span>
        </div>
      )}
      <div className="min-h-0 flex-1">
        <PagedListView list={list}>{children}</PagedListView>
      </div>
    </div>
  )
})
