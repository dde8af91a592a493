import { observer } from 'mobx-react-lite'
import { Children, type ReactNode, useRef } from 'react'

interface Props {
  /** Which of them is shown. */
  index: number
  children: ReactNode
}

/** Views that change places. Each is made when it is first seen, and then stays as it was left. */
export const KeptViews = observer(function KeptViews({ index, children }: Props) {
  const seen = useRef(new Set<number>())
  seen.current.add(index)
  return (
    <div className="relative min-h-0 flex-1">
      {Children.toArray(children).map((view, at) => (
        // One that is not displayed would forget how far it was scrolled.
        <div
          key={at}
          inert={at !== index}
          className={`absolute inset-0 flex flex-col ${at === index ? '' : 'invisible'}`}
        >
          {seen.current.has(at) && view}
        </div>
      ))}
    </div>
  )
})
