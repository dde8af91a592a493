import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { CommonSearchPage } from 'qv_common/widgets/CommonSearchPage'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { RowList } from 'qv_common/widgets/RowList'
import type { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../common/localized'

interface Props<T> {
  controller: TextController
  title: string
  /** What can be chosen; nothing until it has come. */
  rows: readonly T[] | undefined
  failed?: boolean
  onRetry?: () => void
  label: (row: T) => string
  /** Without a row all are meant. */
  onChoice: (row?: T) => void
}

/** A full-screen search that ends with one of the names it lists, or with all of them. */
export const SearchRows = observer(<T,>(props: Props<T>) => {
  const { controller, title, rows, failed, onRetry, label, onChoice } = props
  const view = (row?: T) => {
    const text = row === undefined ? localized('全部') : label(row)
    return (
      <button
        key={row === undefined ? '' : text}
        type="button"
        className="h-49 w-full truncate text-left font-medium text-18 active:opacity-60"
        onClick={() => onChoice(row)}
      >
        {text}
      </button>
    )
  }
  const list = (
    <section aria-label={title} className="flex h-full flex-col px-15 pb-(--foot)">
      <h1 className="flex h-38 shrink-0 items-center border-dark04 border-b text-14 text-gray02">{title}</h1>
      {rows?.length ? (
        <RowList className="flex-1" data={[undefined, ...rows]}>
          {view}
        </RowList>
      ) : (
        <>
          {view()}
          <CommonStateView
            data={rows}
            failed={failed}
            onRetry={onRetry}
            emptyText={commonLocalized('no_matches')}
            className="pt-32"
          >
            {() => undefined}
          </CommonStateView>
        </>
      )}
    </section>
  )
  return (
    <CommonSearchPage controller={controller} hintText={localized('搜索币对')} results={list}>
      {list}
    </CommonSearchPage>
  )
})
