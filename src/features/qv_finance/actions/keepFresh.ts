import { reaction } from 'mobx'
import { elapsed } from 'platform/now'
import type { PageState } from 'platform/PageState'
import { every, untilDone } from 'platform/timer'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import type { Loaded } from 'qv_common/utils/Loaded'
import type { Newest } from 'qv_common/utils/Newest'

/**
 * Loads a value again and again while a page is seen. On a page that covered it the user may have changed the value, or a
 * payment has ended that was sent from there: what was asked for before no longer counts.
 */
export function keepFresh(page: PageState, newest: Newest, load: () => Promise<unknown>, milliseconds = 30_000): void {
  page.whileVisible(
    () => [moneyMoves.count],
    () => {
      newest.change()
      return every(milliseconds, load)
    },
  )
}

/** The same for one that is asked for by itself. What was forgotten and could not be had is asked for again soon. */
export const keepCurrent = (page: PageState, value: Loaded<unknown>, milliseconds = 30_000): void =>
  page.whileVisible(
    () => [moneyMoves.count],
    () => {
      let askedAt = 0
      return every(3000, async () => {
        if (value.value !== undefined && elapsed(askedAt) < milliseconds) return
        askedAt = Date.now()
        await value.renew()
      })
    },
  )

/**
 * For what the user can pay with: once money may have moved it is unknown until it has been asked for anew. An old balance
 * would invite a second payment.
 */
export const forgetAfterMoves = (page: PageState, values: () => Loaded<unknown>[]): void =>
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
