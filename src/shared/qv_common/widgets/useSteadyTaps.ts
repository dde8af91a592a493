import { type SyntheticEvent, useLayoutEffect, useRef } from 'react'

/** A tap that comes sooner after another row has come to its place was meant for the one before. */
const readingTime = 300

/**
 * Orders and payments come and go by themselves: a tap on one never reaches another that takes its place. Gives what the
 * row at each place has as its `onClickCapture`.
 */
export function useSteadyTaps(keys: readonly unknown[], list?: object) {
  /** With the time at which another row has come to each place. */
  const shown = useRef({ list, keys, movedAt: [] as readonly (number | undefined)[] })
  useLayoutEffect(() => {
    const { keys: before, movedAt, ...last } = shown.current
    const isSame = last.list === list
    const hasMoved = isSame && before.some((key, at) => key !== keys[at] && keys.includes(key))
    // At the end of a page those above the row that has left come down, each to the next one's place on the screen.
    const isShorter = isSame && keys.length < before.length && before.some((key) => keys.includes(key))
    const now = performance.now()
    const hasCome = (key: unknown, at: number) => isShorter || (hasMoved && key !== before[at])
    shown.current = { list, keys, movedAt: keys.map((key, at) => (hasCome(key, at) ? now : movedAt[at])) }
  })
  return (at: number) => (event: SyntheticEvent) => {
    if (performance.now() - (shown.current.movedAt[at] ?? -readingTime) < readingTime) event.stopPropagation()
  }
}
