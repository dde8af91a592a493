import { gzipSync } from 'node:zlib'
import { Hono } from 'hono'
import { type Method, Refused } from './call'
import * as vip from './main/vip'
import { World } from './world/World'

/** A host's calls are a file, a call is a function of its name. */
const methods: Record<string, Method> = { ...vip }

/** Numbers that look like chance and are the same for the same seed. */
function chance(seed: number): () => number {
  let state = seed
  return () => {
    state = (state * 48271) % 2147483647
    return state / 2147483647
  }
}

/** What a channel of the spot socket shows now, if there is such a channel. */
function frame(_world: World, _channel: string): object | undefined {
  return undefined
}

export type Exchange = ReturnType<typeof createExchange>

/** A simulated exchange: a world of its own, with the calls and the spot socket through which a client sees it. */
export function createExchange({ seed = 1, now = Date.now } = {}) {
  const world = new World(chance(seed), now)
  const http = new Hono()
  const clients = new Set<() => void>()

  http.all('/gateway/:host/*', async (c) => {
    const name = c.req.path.split('/').at(-1) ?? ''
    const form = c.req.method === 'POST' ? ((await c.req.parseBody()) as Record<string, string>) : {}
    try {
      const method = methods[name]
      if (!method) throw new Refused('1002', `The exchange does not know ${c.req.param('host')} ${name}`)
      const call = {
        world,
        values: { ...c.req.query(), ...form },
        get user(): never {
          throw new Refused('1003', 'Please sign in again')
        },
      }
      return c.json({ resMsg: { code: '1000', message: 'OK' }, datas: method(call) })
    } catch (error) {
      if (!(error instanceof Refused)) throw error
      console.log(`Refused: ${error.message}`)
      return c.json({ resMsg: { code: error.code, message: error.message } })
    }
  })

  return {
    world,
    http,

    /** Moves the world on and tells every socket. */
    tick(): void {
      world.tick()
      for (const tell of clients) tell()
    },

    /** A client's spot socket: hand it what the client sends, and close it in the end. */
    connect(send: (data: string | Uint8Array) => void) {
      const channels = new Map<string, boolean>()
      const show = (channel: string, zip: boolean) => {
        const text = JSON.stringify(frame(world, channel))
        if (text) send(zip ? gzipSync(text) : text)
      }
      const tell = () => {
        for (const [channel, zip] of channels) show(channel, zip)
      }
      clients.add(tell)
      return {
        receive(text: string): void {
          const { event, channel, isZip } = JSON.parse(text)
          if (event === 'removeChannel') channels.delete(channel)
          else {
            channels.set(channel, isZip)
            show(channel, isZip)
          }
        },
        close: () => void clients.delete(tell),
      }
    },
  }
}
