import type { LifecycleState } from 'platform/lifecycle'

// biome-ignore lint/suspicious/noExplicitAny: events are made with what they carry
type Kind<E extends object> = new (...args: any[]) => E

/** Carries events between pages that know nothing of one another. A listener hears an event after the code that fired it has ended. */
export class EventBus {
  readonly #listeners = new Set<{ kind: Kind<object>; hear: (event: never) => void }>()

  fire(event: object): void {
    for (const listener of this.#listeners)
      if (event instanceof listener.kind)
        queueMicrotask(() => {
          if (this.#listeners.has(listener)) listener.hear(event as never)
        })
  }

  /** Hears the events of one kind, until the returned end is called. */
  on<E extends object>(kind: Kind<E>, hear: (event: E) => void): () => void {
    const listener = { kind, hear }
    this.#listeners.add(listener)
    return () => void this.#listeners.delete(listener)
  }
}

export const commonEventBus = new EventBus()

/** The time between two refreshes of the lines to the exchange has changed. */
export class CacheTimeEvent {}
/** The spot sockets have a new address. */
export class WSSwitchState {}
export class AppLifecycleStateEvent {
  constructor(readonly state: LifecycleState) {}
}
/** The home page was pulled to refresh. */
export class HomeRefreshCompleteEvent {}
