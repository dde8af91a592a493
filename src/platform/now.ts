import { createAtom, type IAtom } from 'mobx'
import { watchLifecycle } from './lifecycle'

const clocks = new Map<number, IAtom>()

function clock(tick: number): IAtom {
  let timer: ReturnType<typeof setInterval>
  let unwatch: (() => void) | undefined
  const tell = () => atom.reportChanged()
  const atom = createAtom(
    `every ${tick} ms`,
    () => {
      timer = setInterval(tell, tick)
      // In the background timers may stand still.
      if (globalThis.document) unwatch = watchLifecycle((state) => state === 'resumed' && tell())
    },
    () => {
      clearInterval(timer)
      unwatch?.()
    },
  )
  clocks.set(tick, atom)
  return atom
}

/** The time, observed: a getter that reads it stays current while something looks at it, and costs nothing otherwise. */
export function now(tick = 1000): number {
  const atom = clocks.get(tick) ?? clock(tick)
  atom.reportObserved()
  return Date.now()
}

/** The milliseconds since then. A time still to come shows that the clock was set back: any pause counts as over. */
export function elapsed(since: number): number {
  const passed = Date.now() - since
  return passed < 0 ? Infinity : passed
}
