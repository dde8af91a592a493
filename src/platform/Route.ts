import { makeObservable, observableRef, runInAction } from 'mobx'
import type { ReactNode } from 'react'

interface Motion {
  /** Where the page stands before it has come and after it has gone. */
  out: Keyframe
  place: Keyframe
  easing: string
  easingBack: string
}

const linearToEaseOut = {
  easing: 'cubic-bezier(0.35, 0.91, 0.33, 0.97)',
  easingBack: 'cubic-bezier(0.67, 0.03, 0.65, 0.09)',
}
const fastOutSlowIn = { easing: 'cubic-bezier(0.4, 0, 0.2, 1)', easingBack: 'cubic-bezier(0.4, 0, 0.2, 1)' }
const moved = { place: { transform: 'none' }, ...linearToEaseOut }

const motions = {
  slide: { ...moved, out: { transform: 'translateX(100%)' } },
  up: { ...moved, out: { transform: 'translateY(100%)' } },
  left: { ...moved, out: { transform: 'translateX(-100%)' } },
  fade: { out: { opacity: 0 }, place: { opacity: 1 }, ...linearToEaseOut },
  scale: { out: { transform: 'scale(0)', opacity: 0 }, place: { transform: 'none', opacity: 1 }, ...fastOutSlowIn },
} satisfies Record<string, Motion>

export type Entrance = keyof typeof motions

/** The user has asked the system for less motion: pages fade, and what slides into a page stands there at once. */
export const isCalm = () => matchMedia('(prefers-reduced-motion: reduce)').matches

export interface RouteOptions {
  /** The page's type, by which `popToPage` finds it. */
  name: string
  /** What is opened with the same one once more is the same place to the user. */
  place?: string
  pageId?: string
  entrance?: Entrance
  duration?: number
  /** Colour over what lies below. A route without one is a page and covers everything. */
  barrier?: string
  barrierLabel?: string
  dismissible?: boolean
  staysOnBack?: boolean
  /**
   * What the user must deal with first: the client's lock, a forced update. Other pages open beneath it, and only its own
   * `close` ends it. Of two such pages the later lies on top.
   */
  holds?: boolean
}

/** One page or dialog on the stack, and its way in and out. */
export class Route<T = unknown> {
  private static count = 0
  readonly key = Route.count++
  /** It stands in its place: it has come, and no finger drags it. */
  settled = false
  /** The opening animation is over. */
  opened = false
  /** Whether a page lies over it that hides all of it. Its navigator tells. */
  isCovered = (): boolean => false
  leaving = false
  /** A web page inside adds entries to the window's history. */
  hasFrame = false
  /** What had the focus when another page came over this one. */
  focused?: HTMLElement
  /** Asked before the user leaves the page: true keeps it, and the page says why. */
  stays?: () => boolean
  /** Ends with the result at the pop; `closed` only when the closing animation is over. */
  readonly popped: Promise<T | undefined>
  readonly closed: Promise<T | undefined>
  endPopped!: (result?: T) => void
  endClosed!: (result?: T) => void
  private animations: Animation[] = []

  constructor(
    readonly content: ReactNode,
    readonly options: RouteOptions,
  ) {
    this.popped = new Promise((resolve) => {
      this.endPopped = resolve
    })
    this.closed = new Promise((resolve) => {
      this.endClosed = resolve
    })
    makeObservable(this, {
      settled: observableRef,
      opened: observableRef,
      leaving: observableRef,
    })
  }

  get isPage(): boolean {
    return !this.options.barrier
  }

  get entrance(): Entrance {
    return this.options.entrance ?? 'slide'
  }

  get duration(): number {
    return this.options.duration ?? 300
  }

  settle(settled: boolean): void {
    runInAction(() => {
      this.settled = settled
      this.opened ||= settled
    })
  }

  /** Brings in the page, while what lies below it grows dark. `atOnce` it stands there, and moves only when it leaves. */
  enter(page: Element, shade: Element, { atOnce = false } = {}): void {
    const { out, place, easing } = motions[isCalm() ? 'fade' : this.entrance]
    const timing = { duration: this.duration, easing, fill: 'both' } as const
    this.animations = [
      page.animate([out, place], timing),
      shade.animate([{ opacity: 0 }, { opacity: 1 }], { ...timing, easing: 'linear' }),
    ]
    if (atOnce) {
      for (const animation of this.animations) animation.finish()
      this.settle(true)
    } else this.whenDone(() => this.settle(true))
  }

  /** Holds the page part of the way out, 0 in place and 1 gone, while a finger drags it. */
  drag(out: number): void {
    this.settle(false)
    for (const animation of this.animations) {
      animation.pause()
      animation.effect?.updateTiming({ easing: 'linear' })
      // At either end the way on would begin anew.
      animation.currentTime = this.duration * (1 - Math.min(0.999, Math.max(0.001, out)))
    }
  }

  stay(): void {
    for (const animation of this.animations) animation.play()
  }

  leave(gone: () => void): void {
    if (this.settled) this.animations[0]?.effect?.updateTiming({ easing: motions[this.entrance].easingBack })
    for (const animation of this.animations) animation.reverse()
    if (!this.animations.length) {
      gone()
      return
    }
    this.whenDone(gone)
    // A window in the background draws no frames, and without one an animation never tells of its end.
    setTimeout(gone, this.duration + 100)
  }

  private whenDone(then: () => void): void {
    if (this.animations[0]) this.animations[0].onfinish = then
  }
}
