import { observer } from 'mobx-react-lite'
import { commonLocalized } from '../common/commonLocalized'
import { CommonSearchPage } from './CommonSearchPage'
import { CommonStateView } from './CommonStateView'
import { RowList } from './RowList'
import type { TextController } from './TextController'

interface Props<T> {
  controller: TextController
  hintText: string
  title: string
  /** What can be chosen; nothing until it has come. */
  rows: readonly T[] | undefined
  failed?: boolean
  onRetry?: () => void
  label: (row: T) => string
  /** Without a row all are meant. */
  onChoice: (row?: T) => void
  /** One has to be chosen. */
  withoutAll?: boolean
}

/** A full-screen search that ends with one of the names it lists, or with all of them. */
export const SearchRows = observer(<T,>(props: Props<T>) => {
  const { controller, hintText, title, rows, failed, onRetry, label, onChoice, withoutAll } = props
  const view = (row?: T) => {
    const text = row === undefined ? commonLocalized('all') : label(row)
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
        <RowList className="flex-1" data={withoutAll ? rows : [undefined, ...rows]}>
          {view}
        </RowList>
      ) : (
        <>
          {!withoutAll && view()}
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
    <CommonSearchPage controller={controller} hintText={hintText} results={list}>
      {list}
    </CommonSearchPage>
  )
})
