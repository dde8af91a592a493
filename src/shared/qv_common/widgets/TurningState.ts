import { PageState } from 'platform/PageState'
import { isCalm } from 'platform/Route'

/** For what shows one thing after the other by itself, but not to who wants calm, nor while the focus is inside. */
export abstract class TurningState extends PageState {
  private isHeld = false
  /** What was touched stays for its whole time again. */
  private touches = 0

  /** For the element around it. */
  readonly holds = {
    // Not the focus that a tap has left.
    onFocus: ({ target }: { target: Element }) => {
      this.isHeld = target.matches(':focus-visible')
    },
    onBlur: () => {
      this.isHeld = false
    },
    onTouchStart: () => void this.touches++,
  }

  override initState(): void {
    this.whileVisible(
      () => [this.touches, this.isHeld || isCalm()],
      (_, isHeld) => {
        if (isHeld) return
        const timer = setInterval(() => this.turn(), 4000)
        return () => clearInterval(timer)
      },
    )
  }

  abstract turn(): void
}
