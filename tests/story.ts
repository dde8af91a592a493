import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { test as base } from '@playwright/test'

/** Begins anew. Many servers leave out what is empty, in either way; a story always meets the same one. */
export async function reset(exchange: string, title: string, world = {}): Promise<void> {
  await fetch(`${exchange}/control/reset`, { method: 'POST', body: JSON.stringify(world) })
  const absent = title.length % 2 ? 'null' : 'missing'
  const trouble = JSON.stringify({ as: 'sparse', absent, times: 1e9 })
  await fetch(`${exchange}/control/trouble`, { method: 'POST', body: trouble })
}

/** A browser test. Each of those that run side by side has an exchange of its own, and begins in a new world. */
export const test = base.extend<object, { exchange: string }>({
  exchange: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads here that it needs nothing else
    async ({}, use) => {
      const server = spawn(process.execPath, ['--import', 'tsx', 'exchange/main.ts'], {
        env: { ...process.env, PORT: '0' },
        stdio: ['ignore', 'pipe', 'inherit'],
      })
      const [hello] = await once(server.stdout, 'data')
      server.stdout.resume()
      await use(/http\S+/.exec(String(hello))?.[0] ?? '')
      server.kill()
    },
    { scope: 'worker' },
  ],
  // A page that still comes takes no taps, and at each further try Playwright scrolls what lies below the finger.
  context: async ({ context }, use) => {
    await context.addInitScript(() => {
      const { animate } = Element.prototype
      Element.prototype.animate = function (frames, options) {
        return animate.call(this, frames, typeof options === 'object' ? { ...options, duration: 1 } : 1)
      }
    })
    await use(context)
  },
  baseURL: async ({ exchange }, use, { title }) => {
    await reset(exchange, title)
    await use(exchange)
  },
})
