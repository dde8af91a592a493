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
    const here = new Set(last.list === list ? keys : [])
    const stays = (key: unknown) => here.has(key)
    const hasMoved = before.some((key, at) => key !== keys[at] && stays(key))
    // When one leaves, the others may move on the screen though each keeps its place in the list: at the end of a page, and
    // where the browser holds on to what is read while another one comes in above.
    const hasLost = before.some(stays) && !before.every(stays)
    const now = performance.now()
    const hasCome = (key: unknown, at: number) => hasLost || (hasMoved && key !== before[at])
    shown.current = { list, keys, movedAt: keys.map((key, at) => (hasCome(key, at) ? now : movedAt[at])) }
  })
  return (at: number) => (event: SyntheticEvent) => {
    // Of the tap itself: on a busy phone it may be heard much later.
    if (event.timeStamp - (shown.current.movedAt[at] ?? -readingTime) < readingTime) event.stopPropagation()
  }
}
