// Walks the client's main ways in WebKit, the engine of iPhones, and says what failed. `npm run webkit` builds it first.
// Debian has what it needs, and root gets it by itself:
const packages = ['webkit2gtk-driver', 'xvfb', 'python3-gi', 'gir1.2-webkit2-4.1']

import { execFileSync, spawn, spawnSync } from 'node:child_process'
import { once } from 'node:events'
import { type AddressInfo, connect, createServer, type Socket } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { setTimeout as sleep } from 'node:timers/promises'
import { openPhone, type Phone, until } from './phone'

/**
 * Returns at once if the probe finds the tools. Otherwise only root on a system with apt-get
 * installs them; anyone else gets the command to run, and exit code 1.
 */
function install(): void {
  const ready =
    "command -v WebKitWebDriver Xvfb && /usr/bin/python3 -c \"import gi; gi.require_version('WebKit2', '4.1')\""
  // True only for exit code 0. The output is captured, so the probes print nothing.
  const sh = (command: string) => spawnSync('sh', ['-c', command]).status === 0
  if (sh(ready)) return
  // `getuid` does not exist on Windows; the result is then undefined, which also leads to the
  // hint.
  if (process.getuid?.() !== 0 || !sh('command -v apt-get')) {
    console.error(`This needs WebKitGTK with its driver. On Debian: apt-get install ${packages.join(' ')}`)
    process.exit(1)
  }
  // Throws if apt-get fails, which ends the run before anything else is started.
  execFileSync('apt-get', ['update', '-qq'], { stdio: 'inherit' })
  execFileSync('apt-get', ['install', '-y', '-qq', ...packages], { stdio: 'inherit' })
}

/** The only way to a port; while it is cut, nothing gets through. */
async function openLine(port: number) {
  // Both sockets of each open connection, kept so that a cut can reach them.
  const ends = new Set<Socket>()
  let isCut = false
  const server = createServer((near) => {
    // The server goes on listening during a cut, so new connections are taken and closed at once.
    if (isCut) return near.destroy()
    const far = connect(port, 'localhost')
    near.pipe(far).pipe(near)
    for (const end of [near, far]) {
      ends.add(end)
      // Without an 'error' listener a broken socket would end the whole process. When either side
      // closes, both are destroyed, so no half of a pair is left.
      end
        .on('error', () => {})
        .on('close', () => {
          ends.delete(end)
          near.destroy()
          far.destroy()
        })
    }
  }).listen(0)
  await once(server, 'listening')
  const cut = (isNow: boolean) => {
    isCut = isNow
    // Refusing new connections is not enough: a stream already open would go on bringing prices.
    if (isNow) for (const end of ends) end.destroy()
  }
  return { url: `http://localhost:${(server.address() as AddressInfo).port}`, cut }
}

/**
 * Signed out, Assets leads to the form. After it Assets is tapped again, and 'Portfolio' proves
 * that the sign-in worked. Each step waits up to ten seconds for its target.
 */
async function signIn(phone: Phone): Promise<void> {
  await phone.tap('Assets')
  await phone.fill('Email', 'full@example.com')
  await phone.fill('Password', 'Passw0rd!')
  await phone.tap('Sign in')
  await phone.tap('Assets')
  await phone.find('Portfolio')
}

async function seePricesMove(phone: Phone): Promise<void> {
  // Gives undefined while the book has no button, so `until` keeps looking.
  const best = () => phone.run(() => document.querySelector('[aria-label="Order book"] button')?.textContent)
  const before = await until('a price', best)
  await until('another price', async () => (await best()) !== before)
}

/** What the client is used for; each begins with a new start. */
const ways: Record<string, (phone: Phone, cut: (isNow: boolean) => void) => Promise<unknown>> = {
  start: (phone) => phone.find('Popular'),

  // Comes early: what has been loaded once is there without a line, too.
  async 'offline and back'(phone, cut) {
    // Waits for the start page to load before the line is cut.
    await phone.find('Popular')
    cut(true)
    await phone.tap('Futures')
    await phone.find('Try again')
    cut(false)
    await phone.tap('Try again')
    await seePricesMove(phone)
  },

  'sign in': signIn,

  async 'a moving book'(phone) {
    await phone.tap('Trade')
    await seePricesMove(phone)
  },

  async 'an order'(phone) {
    await signIn(phone)
    await phone.tap('Trade')
    await phone.fill('Price (DQ)', '1.5')
    await phone.fill('Amount (QV)', '20')
    await phone.tap('Buy')
    await phone.tap('Tap again to confirm')
    await phone.fill('Fund password', '123456')
    await phone.tap('Confirm')
    // The 1 counts the order just placed, so the account must have had none open before.
    await phone.find('Open orders (1)')
  },

  async 'the tabs of a chart'(phone) {
    await phone.tap('Trade')
    await phone.tap('Chart')
    // `find` compares the whole trimmed text of an element, so 'BidsAsks' is two neighbouring
    // labels read together without a gap.
    for (const [tab, text] of [
      ['Trades', 'Time'],
      ['Fund flow', 'Fund flow analysis'],
      ['About', 'Name'],
      ['Order book', 'Price step 0.0001'],
      ['Depth', 'BidsAsks'],
    ] as const) {
      await phone.tap(tab)
      await phone.find(text)
    }
  },

  async 'the wallet'(phone) {
    await signIn(phone)
    await phone.tap('Deposit')
    await phone.tap('USDT')
    await phone.find('Copy')
  },

  async 'a web page'(phone) {
    await phone.tap('Support')
    await until('the page', () => phone.run(() => document.querySelector('iframe')))
    // An absent notice cannot be waited for, so it gets three seconds to appear.
    await sleep(3000)
    const isShown = await phone.run(() => !document.body.textContent.includes('Page not showing?'))
    if (!isShown) throw new Error('It is said not to show')
  },
}

// Must come first, as `openPhone` starts the programs it provides.
install()
/**
 * Port 0 lets the system choose a free one. The path is relative, so the run must start in the
 * project's root.
 */
const exchange = spawn(process.execPath, ['--import', 'tsx', 'exchange/main.ts'], {
  env: { ...process.env, PORT: '0' },
  stdio: ['ignore', 'pipe', 'inherit'],
})
process.on('exit', () => exchange.kill())
/**
 * The first output must end with the port: from a line ending in ':41873' the pattern below takes
 * 41873.
 */
const [hello] = await once(exchange.stdout, 'data')
// Keeps emptying the pipe; once full, it could stall the exchange.
exchange.stdout.resume()
const { url, cut } = await openLine(Number(/\d+$/.exec(String(hello).trim())?.[0]))
const phone = await openPhone()
const failed: string[] = []
// The ways run in the order written and share one window and one exchange, so what one leaves
// there meets the next.
for (const [name, walk] of Object.entries(ways)) {
  try {
    await phone.open(`${url}/?platform=ios`)
    await walk(phone, cut)
    console.log(`works   ${name}`)
  } catch (error) {
    // The way may have failed while the line was cut, and the following ones would then fail too.
    cut(false)
    failed.push(name)
    const picture = join(tmpdir(), `webkit-${failed.length}.png`)
    await phone.picture(picture)
    console.log(`FAILED  ${name}: ${(error as Error).message}; the screen is in ${picture}`)
  }
}
await phone.close()
console.log(failed.length ? `In WebKit these fail: ${failed.join(', ')}` : 'All works in WebKit')
// The line still listens and the exchange still runs, so the process would not end by itself.
// Exiting also sets off the handlers that kill the children.
process.exit(failed.length ? 1 : 0)
