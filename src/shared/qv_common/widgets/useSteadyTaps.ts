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
    const hasMoved = last.list === list && before.some((key, at) => key !== keys[at] && keys.includes(key))
    const now = performance.now()
    shown.current = { list, keys, movedAt: keys.map((key, at) => (hasMoved && key !== before[at] ? now : movedAt[at])) }
  })
  return (at: number) => (event: SyntheticEvent) => {
    if (performance.now() - (shown.current.movedAt[at] ?? -readingTime) < readingTime) event.stopPropagation()
  }
}
