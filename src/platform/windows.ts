import type { End } from './PageState'

interface News {
  topic: string
  value: unknown
}
let channel: BroadcastChannel | undefined
const listeners = new Map<string, (value: never) => void>()

/** Nothing in old web views, and in a browser that keeps no data of this site. */
export function openChannel(name: string): BroadcastChannel | undefined {
  try {
    return new BroadcastChannel(name)
  } catch {}
}

function open(): BroadcastChannel | undefined {
  // Tests have no other windows.
  if (channel || import.meta.env.SSR) return channel
  channel = openChannel('windows')
  if (channel)
    channel.onmessage = ({ data: { topic, value } }: MessageEvent<News>) => listeners.get(topic)?.(value as never)
  return channel
}

/** The other windows of the client on this device: the native host may show several at once. */
export const otherWindows = {
  tell: (topic: string, value?: unknown): void => open()?.postMessage({ topic, value }),
  /** A topic has one listener in each window. */
  listen<T>(topic: string, listener: (value: T) => void): End {
    open()
    listeners.set(topic, listener)
    return () => void listeners.delete(topic)
  },

  /** Raises a flag that others see until the returned end is called. The system takes it down with the window, too. */
  raiseFlag(name: string): End {
    let lower = () => {}
    const isDown = new Promise<void>((resolve) => {
      lower = resolve
    })
    globalThis.navigator?.locks?.request(`flag ${name}`, { mode: 'shared' }, () => isDown).catch(() => {})
    return lower
  },
  /** Whether any window shows that flag. */
  async seeFlag(name: string): Promise<boolean> {
    const { held = [] } = (await globalThis.navigator?.locks?.query().catch(() => undefined)) ?? {}
    return held.some((flag) => flag.name === `flag ${name}`)
  },
}
