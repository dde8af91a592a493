import { observer } from 'mobx-react-lite'
import { type PointerEvent, useEffect, useRef, useState } from 'react'

interface Props {
  alphas: readonly string[]
  onAlphaChange: (index: number) => void
}

/** The letters at the right edge of a long list. A finger on them leads to their rows, and shows where it is. */
export const Alpha = observer(function Alpha({ alphas, onAlphaChange }: Props) {
  const last = useRef(-1)
  const [touched, setTouched] = useState<{ letter: string }>()
  useEffect(() => {
    const timer = touched && setTimeout(() => setTouched(undefined), 300)
    return () => clearTimeout(timer)
  }, [touched])

  const follow = ({ currentTarget, clientY }: PointerEvent) => {
    const { top, height } = currentTarget.getBoundingClientRect()
    const index = Math.floor(((clientY - top) / height) * alphas.length)
    const letter = alphas[index]
    if (!letter || index === last.current) return
    last.current = index
    setTouched({ letter })
    onAlphaChange(index)
  }
  return (
    <>
      <div className="pointer-events-none absolute inset-y-0 end-0 z-1 flex w-30 flex-col justify-center py-8">
        {/* Whoever hears the page instead of seeing it reads the headings. */}
        <div
          aria-hidden
          data-letters
          className="pointer-events-auto flex min-h-0 touch-none select-none flex-col text-center font-bold text-12 text-main leading-none"
          onPointerDown={(event) => {
            last.current = -1
            event.currentTarget.setPointerCapture(event.pointerId)
            follow(event)
          }}
          onPointerMove={(event) => {
            if (event.buttons) follow(event)
          }}
        >
          {alphas.map((letter) => (
            <span key={letter} className="grid h-19 min-h-0 place-items-center">
              {letter}
            </span>
          ))}
        </div>
      </div>
      {touched && (
        <div className="pointer-events-none absolute inset-0 z-1 m-auto grid size-60 place-items-center rounded-8 bg-[rgb(0_0_0/0.6)] text-32 text-label">
          {touched.letter}
        </div>
      )}
    </>
  )
})
