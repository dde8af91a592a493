import type { PageState } from 'platform/PageState'
import { every } from 'platform/timer'
import type { Loaded } from 'qv_common/utils/Loaded'
import type { Newest } from 'qv_common/utils/Newest'

/**
 * Loads a value again and again while a page is seen. On a page that covered it the user may have changed the value, so
 * what was asked for before no longer counts.
 */
export function keepFresh(page: PageState, newest: Newest, load: () => Promise<unknown>, milliseconds = 30_000): void {
  page.whileVisible(
    () => [],
    () => {
      newest.change()
      return every(milliseconds, load)
    },
  )
}

/** The same for one that is asked for by itself. */
export const keepCurrent = (page: PageState, { renew }: Loaded<unknown>, milliseconds = 30_000): void =>
  page.whileVisible(
    () => [],
    () => every(milliseconds, renew),
  )

/** Asks for values every 3 s until they have come, while a page is seen, and so again when they were forgotten. */
export function keepKnown(page: PageState, values: () => Loaded<unknown>[]): void {
  const follow = (value: Loaded<unknown>) => {
    let hasCome = false
    return every(3000, async () => {
      if (!hasCome || value.value === undefined) hasCome = await value.load()
    })
  }
  page.whileVisible(values, (...shown) => {
    const ends = shown.map(follow)
    return () => {
      for (const end of ends) end()
    }
  })
}
