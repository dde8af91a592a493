import { observer } from 'mobx-react-lite'
import { Adapt } from 'qv_common/utils/Adapt'
import { LoadingView } from 'qv_common/widgets/CommonStatusView'
import { type ReactNode, useEffect, useRef, useState } from 'react'
import type { Note } from '../model/contactIndex'
import { Alpha } from './Alpha'

/** In design pixels. All rows are as high, so that those far from the screen need not be drawn. */
const [headerHeight, rowHeight] = [30, 62]
/** Rows are drawn anew whenever so many have scrolled by. */
const step = 10 * rowHeight

interface Props<T> {
  data: readonly T[]
  /** Sorts them under their letters. Give always the same function. */
  file: (data: readonly T[]) => Promise<readonly Note<T>[]>
  /** What stands above the rows of a letter, if anything. */
  title: (letter: string) => string | undefined
  /** A row; give it a `key`. */
  children: (item: T) => ReactNode
}

/** Rows under letters, which stay in sight while their rows scroll by, and a bar of the letters to jump with. */
export const LetterIndex = observer(function LetterIndex<T>({ data, file, title, children }: Props<T>) {
  const [notes, setNotes] = useState<readonly Note<T>[]>()
  useEffect(() => {
    let isWanted = true
    void file(data).then((notes) => isWanted && setNotes(notes))
    return () => {
      isWanted = false
    }
  }, [data, file])
  const box = useRef<HTMLDivElement>(null)
  const [steps, setSteps] = useState(0)

  const jump = (index: number) => {
    const { scrollTop = 0, children = [] } = box.current ?? {}
    const tops = [...children].map((section) => (section as HTMLElement).offsetTop)
    // Who is among the rows of the letter already stays there.
    const current = tops.findLastIndex((top) => top <= scrollTop + 1)
    if (index !== current) box.current?.scrollTo({ top: tops[index], behavior: 'instant' })
  }
  // The dictionary of Chinese sounds takes a moment when it is first needed.
  if (!notes) return <LoadingView />
  let end = 0
  return (
    <div className="relative h-full">
      <div
        ref={box}
        className="relative h-full overflow-y-auto overscroll-contain pb-(--foot)"
        onScroll={({ currentTarget }) => setSteps(Math.floor(currentTarget.scrollTop / Adapt.px(step)))}
      >
        {notes.map(({ letter, items }) => {
          const heading = title(letter)
          const start = end + (heading ? headerHeight : 0)
          end = start + items.length * rowHeight
          const first = Math.max(0, Math.floor(((steps - 1) * step - start) / rowHeight))
          const last = Math.max(first, Math.ceil(((steps + 4) * step - start) / rowHeight))
          return (
            <section key={letter} aria-label={heading ?? letter}>
              {heading && (
                <h2 className="sticky top-0 z-1 flex h-30 items-center bg-dark01 px-15 text-16 text-gray02">
                  {heading}
                </h2>
              )}
              <div style={{ height: `calc(${items.length * rowHeight} * var(--spacing))` }}>
                <div style={{ height: `calc(${Math.min(first, items.length) * rowHeight} * var(--spacing))` }} />
                {items.slice(first, last).map(children)}
              </div>
            </section>
          )
        })}
      </div>
      <Alpha alphas={notes.map(({ letter }) => letter)} onAlphaChange={jump} />
    </div>
  )
})
