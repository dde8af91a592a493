import { Hono } from 'hono'
import { compress } from 'hono/compress'
import { answer } from './answer'
import { checkContract, createToken, markOf, readToken } from './auth'
import { chatLine } from './chat/line'
import { chatEngine } from './chat/server'
import { control, userNamed } from './control'
import { type Keys, passingKeys } from './keys'
import { routeOf } from './methods'
import { isForeignPage } from './origin'
import { type SocketLogin, Sockets } from './sockets/Sockets'
import { hold, sparse, Troubles } from './trouble'
import { chatServer } from './web/chatServer'
import { hotFixService } from './web/hotFix'
import { deviceFolders, miniAppFiles } from './web/miniApps'
import { pictures } from './web/pictures'
import { userInfo } from './world/users'
import { World, type WorldOptions } from './world/World'

export type Exchange = ReturnType<typeof createExchange>

interface Options extends WorldOptions {
  keys?: Keys
  /** Whether the host's stand-in may ask for chats. Beside a real exchange they would lead to people who don't exist. */
  hasChats?: boolean
}

/** A simulated exchange: a world of its own, with the calls and the sockets through which a client sees it. */
export function createExchange({ keys = passingKeys(), hasChats = true, ...options }: Options = {}) {
  let world = new World(options)
  const { competitionKey: signingKey, competitionSalt: signingSalt } = keys.settings
  const competitionKeys = { ...keys, settings: { ...keys.settings, signingKey, signingSalt } }
  /** The id of the user who signs in on a private socket, if the log-in is good and there is a contract account. */
  const whoIs = (login: SocketLogin) => {
    try {
      checkContract(login.subAccount ? competitionKeys : keys, login, 'login')
      const session = readToken(keys, login.token, world.people)
      return session?.user.hasContract && !session.isHalf ? session.user.userId : undefined
    } catch (error) {
      console.log(`Refused a socket: ${error}`)
    }
  }
  let sockets = new Sockets(world, whoIs)
  const troubles = new Troubles()
  const hotFix = hotFixService()
  const http = new Hono()
  // A thousand bars are 62 kB otherwise.
  http.use('/gateway/*', compress())

  // Keys, sessions and the world itself are for the client's own page, and for programs of this machine.
  for (const path of ['/host/*', '/control/*'])
    http.use(path, async (c, next) => {
      const [origin, host, site] = ['origin', 'host', 'sec-fetch-site'].map((name) => c.req.header(name))
      if (isForeignPage({ origin, host, 'sec-fetch-site': site })) return c.text('This is for the client alone', 403)
      await next()
    })
  // Pages of the exchange come through here under the client's own origin, and must not act in its name.
  http.use('/gateway/*', async (c, next) => {
    await next()
    c.header('content-security-policy', 'sandbox')
    c.header('x-content-type-options', 'nosniff')
  })
  http.route('/', hotFix.http)
  http.route(
    '/',
    pictures(() => world),
  )
  http.get('/host/settings', (c) => c.json({ ...keys.settings, hasChats }))
  http.route('/', deviceFolders)
  http.route(
    '/',
    miniAppFiles(() => world),
  )
  if (!hasChats) http.all('/host/call/*', (c) => c.json({ error: 'Chats work only in the app' }, 403))
  http.route(
    '/',
    chatLine(() => world),
  )
  http.route(
    '/',
    chatEngine(() => world, keys),
  )
  // What an outside service says of a client's line.
  http.get('/gateway/:host{line\\.[^/]+}/checks', (c) =>
    c.json({ status: 1, ip: '203.0.113.7', country: 'CN', area: 'Shenzhen', lineId: 3, lineArea: 'Hong Kong' }),
  )
  http.get('/gateway/:host/app_config.txt', (c) => {
    const { domain, futuresIp, diffIp, cssIp } = keys.settings
    return c.text(JSON.stringify({ domain, spotIp: futuresIp, futuresIp, diffIp, cssIp }))
  })
  http.route(
    '/',
    chatServer(() => world, keys),
  )
  http.all('/gateway/:host/*', async (c) => {
    const path = c.req.path.slice(`/gateway/${c.req.param('host')}`.length)
    const route = routeOf(path)
    const method = route?.method ?? ''
    const [late, gap] = [troubles.take(method, 'wait'), troubles.take(method, 'sparse')]
    const failure = troubles.take(method, 'refuse', 'html', 'status')
    const reply = async () => {
      if (failure?.as === 'html') return c.html('<!doctype html><title>Maintenance</title><p>We are back soon.')
      if (failure?.as === 'status') return c.json({ error: 'Out of order' }, (failure.status ?? 500) as 500)
      if (route) {
        const response = await answer(c, world, keys, route, path, failure)
        return gap ? c.body(sparse(await response.json(), gap), response) : response
      }
      const message = `The exchange does not know ${c.req.param('host')} ${path}`
      console.log(message)
      return c.text(message, 404)
    }
    const response = await reply()
    if (late) await hold(late)
    return response
  })

  const exchange = {
    get world() {
      return world
    },
    keys,
    http,
    hotFix: hotFix.state,

    /** What a known person gets for signing in: "full", "new" … */
    signIn(name: string) {
      const user = userNamed(world, name)
      const device = markOf('test')
      world.people.signIn(user, { mark: device, name: 'Test', osType: 2 })
      return { userInfo: userInfo(user), token: createToken(keys, { user, device, isHalf: false }, world.people) }
    },

    /** What shall go wrong with the next call, or the next one of a method. */
    trouble: troubles.add.bind(troubles),

    /** Lets time pass at once, and tells every socket. */
    tick(milliseconds = 1000): void {
      world.clock.advance(milliseconds)
      sockets.tell()
    },

    /** Does what real time has made due, and tells every socket. */
    run(): void {
      world.clock.run()
      sockets.tell()
    },

    /** A client's socket by its path, such as /websocket. `hangUp` ends the connection from here. */
    connect: (...client: Parameters<Sockets['connect']>) => sockets.connect(...client),

    /** Drops the sockets whose path holds a text, all of them without one. */
    dropSockets: (part?: string) => sockets.drop(part),

    /** Sockets whose path holds a text stay open and say nothing more; with `only: 'open'` new ones speak. */
    silence: (part?: string, only?: 'open') => sockets.silence(part, only),

    /** All calls and sockets are well again. */
    endTrouble(): void {
      troubles.clear()
      sockets.speak()
    },

    /** Begins anew with another world. */
    reset(other: WorldOptions = {}): void {
      const old = sockets
      world = new World({ ...options, ...other })
      sockets = new Sockets(world, whoIs)
      troubles.clear()
      hotFix.state.updateType = 0
      old.drop()
    },
  }
  http.route('/control', control(exchange))
  return exchange
}
