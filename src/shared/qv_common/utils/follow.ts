import type { PageState } from 'platform/PageState'
import { keepLoaded } from 'platform/timer'
import { moneyMoves } from '../network/moneyMoves'
import type { Loaded } from './Loaded'

/**
 * Keeps values current while a page is seen. On a page that covered it the user may have changed them, or a payment has
 * ended that was sent from there: what was asked for before no longer counts.
 */
export const follow = (
  page: PageState,
  values: () => readonly Pick<Loaded<unknown>, 'renew'>[],
  milliseconds = 30_000,
): void =>
  page.whileVisible(
    () => [moneyMoves.count, ...values()],
    () => {
      const ends = values().map(({ renew }) => keepLoaded(milliseconds, renew))
      return () => {
        for (const end of ends) end()
      }
    },
  )
