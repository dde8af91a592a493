import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PageState } from 'platform/PageState'
import type { ReactNode } from 'react'
import { commonLocalized } from '../common/commonLocalized'
import { CommonSearchPage } from './CommonSearchPage'
import { CommonStateView } from './CommonStateView'
import { RowList } from './RowList'
import { TextController } from './TextController'

/** What is found for the text typed; nothing until it has come. */
export class Search<T> extends PageState {
  readonly controller = new TextController()
  rows: readonly T[] | undefined = undefined
  failed = false

  /** `find` gives nothing on a failure. */
  constructor(private readonly find: (word: string) => Promise<readonly T[] | undefined>) {
    super()
  }

  override initState(): void {
    this.own(reaction(() => this.controller.text, this.reload, { fireImmediately: true }))
  }

  readonly reload = async (): Promise<void> => {
    const word = this.controller.text
    this.failed = false
    const rows = await this.find(word)
    // More may have been typed meanwhile.
    if (word !== this.controller.text) return
    this.rows = rows ?? this.rows
    this.failed = !rows
  }
}

interface Props<T> {
  search: Search<T>
  hintText: string
  title: string
  label: (row: T) => string
  /** A picture before the name. */
  icon?: (row: T) => ReactNode
  /** The name of the one that is chosen now. */
  chosen?: string
  /** Without a row all are meant. */
  onChoice: (row?: T) => void
  /** One has to be chosen. */
  withoutAll?: boolean
}

/** A full-screen search that ends with one of the names it lists, or with all of them. */
export const SearchRows = observer(<T,>(props: Props<T>) => {
  const { search, hintText, title, label, icon, chosen, onChoice, withoutAll } = props
  const { controller, rows, failed, reload } = search
  const view = (row?: T) => {
    const text = row === undefined ? commonLocalized('all') : label(row)
    return (
      <button
        key={row === undefined ? '' : text}
        type="button"
        aria-current={text === chosen}
        className={`flex h-49 w-full items-center gap-10 text-left font-medium text-18 active:opacity-60 ${text === chosen ? 'text-main' : ''}`}
        onClick={() => onChoice(row)}
      >
        {row !== undefined && icon?.(row)}
        <span className="truncate">{text}</span>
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
            onRetry={reload}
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
