import type { ReactNode } from 'react'
import { PageState, page } from './PageState'

class Drawing extends PageState {
  #drawn?: ReactNode

  draw(content: () => ReactNode): ReactNode {
    if (this.visible || this.#drawn === undefined) this.#drawn = content()
    return this.#drawn
  }
}

/**
 * Draws anew only what can be seen. Covered or scrolled away it stays as it was: figures that nobody sees would hold up a
 * slow phone at each tick.
 */
export const WhileSeen = page(
  (_: { children: () => ReactNode }) => new Drawing(),
  (state, { children }) => state.draw(children),
)
