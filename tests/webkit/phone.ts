import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtemp, rm, writeFile } from 'node:fs/promises'
import { type AddressInfo, createServer } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { fileURLToPath } from 'node:url'

interface Place {
  x: number
  y: number
}

export type Phone = Awaited<ReturnType<typeof openPhone>>

/** Tries again until something comes, for ten seconds. */
export async function until<T>(wanted: string, look: () => Promise<T>): Promise<NonNullable<T>> {
  for (let end = Date.now() + 10_000; Date.now() < end; await sleep(100)) {
    const found = await look()
    if (found) return found
  }
  throw new Error(`Not there: ${wanted}`)
}

/** Runs in the page: the middle of the topmost thing with this text, label or placeholder that can be tapped. */
function findPlace(name: string): Place | undefined {
  const moving = document
    .getAnimations()
    .filter(({ playState }) => playState === 'running')
    .map(({ effect }) => (effect instanceof KeyframeEffect ? effect.target : null))
  for (const element of [...document.querySelectorAll('body *')].reverse()) {
    const label = element instanceof HTMLInputElement ? element.labels?.[0]?.textContent : ''
    const names = [element.ariaLabel, element.getAttribute('placeholder'), element.textContent, label]
    if (!names.some((text) => text?.trim() === name) || element.closest('[inert], [aria-disabled=true]')) continue
    if (moving.some((part) => part?.contains(element))) continue
    const { x, y, width, height } = element.getBoundingClientRect()
    const place = { x: Math.round(x + width / 2), y: Math.round(y + height / 2) }
    const top = document.elementFromPoint(place.x, place.y)
    if (top && (element.contains(top) || top.contains(element))) return place
  }
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0)
  await once(server, 'listening')
  const { port } = server.address() as AddressInfo
  server.close()
  return port
}

/** Opens a window with WebKit in it, the engine of iPhones, and steers it by mouse and keys. */
export async function openPhone({ size = '375x812', language = 'en-US' } = {}) {
  const data = await mkdtemp(join(tmpdir(), 'phone-'))
  const port = await freePort()
  const screen = spawn('Xvfb', ['-displayfd', '1', '-screen', '0', '1300x1000x24'], {
    stdio: ['ignore', 'pipe', 'ignore'],
  })
  const [display] = await once(screen.stdout, 'data')
  const driver = spawn('WebKitWebDriver', [`--port=${port}`], {
    env: {
      ...process.env,
      DISPLAY: `:${String(display).trim()}`,
      GDK_BACKEND: 'x11',
      // It shows nothing but the client, and a container has no sandbox to give.
      WEBKIT_DISABLE_SANDBOX_THIS_IS_DANGEROUS: '1',
    },
    stdio: 'ignore',
  })
  const end = () => {
    driver.kill()
    screen.kill()
  }
  process.once('exit', end)
  async function call<T>(method: 'GET' | 'POST' | 'DELETE', path: string, values: object = {}): Promise<T> {
    const body = method === 'POST' ? JSON.stringify(values) : undefined
    const signal = AbortSignal.timeout(30_000)
    const { value } = await (await fetch(`http://127.0.0.1:${port}${path}`, { method, body, signal })).json()
    if (value?.error) throw new Error(value.message || value.error)
    return value
  }
  await until('WebKitWebDriver', () => call('GET', '/status').catch(() => undefined))
  const { sessionId } = await call<{ sessionId: string }>('POST', '/session', {
    capabilities: {
      alwaysMatch: {
        'webkitgtk:browserOptions': {
          binary: fileURLToPath(new URL('phone.py', import.meta.url)),
          args: [`--size=${size}`, `--data=${data}`, `--language=${language}`],
        },
      },
    },
  })
  const ask = <T>(method: 'GET' | 'POST' | 'DELETE', path: string, values?: object) =>
    call<T>(method, `/session/${sessionId}${path}`, values)

  const phone = {
    open: (url: string) => ask('POST', '/url', { url }),
    /** Runs a function in the page; it sees nothing from outside. */
    run: <A extends unknown[], T>(act: (...args: A) => T, ...args: A) =>
      // The compiler wraps inner functions in a call of `__name`.
      ask<T>('POST', '/execute/sync', { script: `const __name = (it) => it; return (${act})(...arguments)`, args }),
    /** Waits until something of this name is there to be tapped. */
    find: (name: string) => until(name, () => phone.run(findPlace, name)),
    /** Taps the topmost thing of this name. */
    async tap(name: string) {
      const place = await phone.find(name)
      const actions = [
        { type: 'pointerMove', duration: 0, ...place },
        { type: 'pointerDown', button: 0 },
        { type: 'pause', duration: 40 },
        { type: 'pointerUp', button: 0 },
      ]
      await ask('POST', '/actions', { actions: [{ type: 'pointer', id: 'finger', actions }] })
    },
    async type(text: string) {
      const actions = [...text].flatMap((value) => ['keyDown', 'keyUp'].map((type) => ({ type, value })))
      await ask('POST', '/actions', { actions: [{ type: 'key', id: 'keys', actions }] })
    },
    /** Writes over what stands in a field. */
    async fill(name: string, text: string) {
      await phone.tap(name)
      await phone.run(() => (document.activeElement as HTMLInputElement).select())
      await phone.type(text)
    },
    async picture(file: string) {
      await writeFile(file, await ask<string>('GET', '/screenshot'), 'base64')
    },
    async close() {
      await ask('DELETE', '').catch(() => {})
      end()
      await rm(data, { recursive: true, force: true, maxRetries: 5 })
    },
  }
  return phone
}
