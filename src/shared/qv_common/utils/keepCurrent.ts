import { reaction } from 'mobx'
import type { PageState } from 'platform/PageState'
import { keepLoaded, untilDone } from 'platform/timer'
import { moneyMoves } from '../network/moneyMoves'
import type { Loaded } from './Loaded'

/**
 * Asks for a value again and again while a page is seen. On a page that covered it the user may have changed the value, or a
 * payment has ended that was sent from there: what was asked for before no longer counts.
 */
export const keepCurrent = (page: PageState, { renew }: Pick<Loaded<unknown>, 'renew'>, milliseconds = 30_000): void =>
  page.whileVisible(
    () => [moneyMoves.count],
    () => keepLoaded(milliseconds, renew),
  )

/**
 * For what the user can pay with: once money may have moved it is unknown until it has been asked for anew. An old balance
 * would invite a second payment.
 */
export const forgetAfterMoves = (page: PageState, values: () => Pick<Loaded<unknown>, 'forget'>[]): void =>
  page.own(
    reaction(
      () => moneyMoves.count,
      () => {
        for (const value of values()) value.forget()
      },
    ),
  )

/** Keeps what a page was opened with. `take` gets it each time it has come, and nothing when it was forgotten. */
export function keepGiven<T>(
  page: PageState,
  value: Loaded<T>,
  take: (value: T | undefined) => void,
  milliseconds?: number,
): void {
  page.own(reaction(() => value.value, take))
  forgetAfterMoves(page, () => [value])
  keepCurrent(page, value, milliseconds)
}

/** Asks for balances every 3 s until they have come, while a page is seen, and so again after each move. */
export function keepKnown(page: PageState, balances: () => Loaded<unknown>[]): void {
  forgetAfterMoves(page, balances)
  page.whileVisible(
    () => [moneyMoves.count, ...balances()],
    () => {
      const ends = balances().map(({ load }) => untilDone(3000, load))
      return () => {
        for (const end of ends) end()
      }
    },
  )
}
