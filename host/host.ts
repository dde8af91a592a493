import { decodeMessage, encodeMessage, type HostMessage, type NativeHost } from 'platform/channels'

/** The methods of one channel. */
// biome-ignore lint/suspicious/noExplicitAny: each method knows its arguments
export type Methods = Record<string, (args: any) => unknown>

/** A native host written in script: `answer` takes the client's calls, `call` and `event` go to the client. */
export function createHost(answer: (channel: string, method: string, args: unknown) => unknown) {
  const waiting = new Map<number, (answer: HostMessage) => void>()
  let last = 0
  const send = (message: HostMessage) => port.onmessage?.({ data: encodeMessage(message) })

  async function receive({ id = 0, channel, method = '', args, result, error }: HostMessage): Promise<void> {
    if (!channel) {
      waiting.get(id)?.({ result, error })
      waiting.delete(id)
      return
    }
    try {
      send({ id, result: await answer(channel, method, args ?? {}) })
    } catch (failure) {
      send({ id, error: failure instanceof Error ? failure.message : String(failure) })
    }
  }

  const port: NativeHost = { onmessage: null, postMessage: (text) => void receive(decodeMessage(text)) }
  return {
    port,
    /** Calls the client and ends with its answer. */
    call: (channel: string, method: string, args?: unknown): Promise<unknown> =>
      new Promise((resolve, reject) => {
        const id = ++last
        waiting.set(id, ({ result, error }) => (error === undefined ? resolve(result) : reject(new Error(error))))
        send({ id, channel, method, args })
      }),
    /** Tells those in the client who listen to the channel. */
    event: (channel: string, event: unknown): void => void send({ channel, event }),
  }
}
