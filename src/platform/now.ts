import { createAtom, type IAtom } from 'mobx'

const clocks = new Map<number, IAtom>()

function clock(tick: number): IAtom {
  let timer: ReturnType<typeof setInterval>
  const atom = createAtom(
    `every ${tick} ms`,
    () => {
      timer = setInterval(() => atom.reportChanged(), tick)
    },
    () => clearInterval(timer),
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
