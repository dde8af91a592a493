import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { QVNavigator } from '../navigator/QVNavigator'
import { CommonSearchTextField } from './CommonSearchTextField'
import type { TextController } from './TextController'

const Delete = images['icon_delete.png']

interface Props {
  controller: TextController
  hintText: string
  onSubmitted?: (text: string) => void
  /** The user comes to type: the keyboard opens with the page. */
  autoFocus?: boolean
  /** The results of what is typed. */
  results: ReactNode
  /** What stands there before: a `SearchHistory`, hot words. */
  children?: ReactNode
}

/** A full-screen search. */
export const CommonSearchPage = observer(({ results, children, hintText, ...field }: Props) => (
  <main className="flex h-full flex-col bg-dark02 pt-[env(safe-area-inset-top)] text-white01">
    <CommonSearchTextField {...field} placeholder={hintText} className="my-4 shrink-0 pl-16">
      <button type="button" className="h-44 px-16 font-medium text-14 text-main" onClick={() => QVNavigator.pop()}>
        {commonLocalized('cancel')}
      </button>
    </CommonSearchTextField>
    <div className="min-h-0 flex-1 overflow-y-auto">{field.controller.text ? results : children}</div>
  </main>
))

interface HistoryProps {
  words: readonly string[]
  onItemClick: (word: string) => void
  onClear: () => void
}

/** Earlier search words. */
export const SearchHistory = observer(({ words, onItemClick, onClear }: HistoryProps) => {
  if (!words.length) return
  return (
    <section className="px-16 pb-24">
      <header className="flex h-44 items-center justify-between border-dark04 border-b font-medium text-16 text-gray02">
        {commonLocalized('history_search_title')}
        <button
          type="button"
          aria-label={commonLocalized('clear')}
          className="-mr-12 grid size-40 place-items-center"
          onClick={onClear}
        >
          <Delete className="size-16" />
        </button>
      </header>
      <div className="mt-16 grid grid-cols-3 gap-x-8 gap-y-4">
        {words.map((word) => (
          <button key={word} type="button" className="h-40 font-medium text-14" onClick={() => onItemClick(word)}>
            <span className="block truncate rounded-4 bg-dark04 px-6 py-7">{word}</span>
          </button>
        ))}
      </div>
    </section>
  )
})
