import { observer } from 'mobx-react-lite'
import { CommonSearchPage } from 'qv_common/widgets/CommonSearchPage'
import type { TextController } from 'qv_common/widgets/TextController'
import { VList } from 'virtua'
import { localized } from '../common/localized'

interface Props<T> {
  controller: TextController
  title: string
  /** The first is `undefined`: it stands for all. */
  rows: readonly (T | undefined)[]
  label: (row: T) => string
  onChoice: (row?: T) => void
}

/** A full-screen search that ends with one of the names it lists, or with all of them. */
export const SearchRows = observer(<T,>({ controller, title, rows, label, onChoice }: Props<T>) => {
  const list = (
    <section aria-label={title} className="flex h-full flex-col px-15">
      <h1 className="flex h-38 shrink-0 items-center border-dark04 border-b text-14 text-gray02">{title}</h1>
      <VList className="flex-1" data={rows}>
        {(row) => {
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
        }}
      </VList>
    </section>
  )
  return (
    <CommonSearchPage controller={controller} hintText={localized('搜索币对')} results={list}>
      {list}
    </CommonSearchPage>
  )
})
