import { Hono } from 'hono'
import type { Exchange } from './exchange'
import type { Trouble } from './trouble'
import { Refused } from './world/Refused'

type Values = Record<string, string | number | boolean | undefined>

/**
 * What a test or a person may do to the world from outside: POST /control/NAME with JSON. A client never calls these.
 *   curl localhost:8080/control/price -d '{"market": "BTC/USDT", "price": 24000}'
 */
const acts: Record<string, (exchange: Exchange, values: Values) => unknown> = {
  /** Begins anew: {seed?, time?, markets?}. With a time the clock starts there. */
  reset(exchange, { seed, time, markets }) {
    const ahead = time === undefined ? 0 : new Date(time as string | number).getTime() - Date.now()
    exchange.reset({
      ...(seed !== undefined && { seed: Number(seed) }),
      ...(markets !== undefined && { markets: Number(markets) }),
      ...(time !== undefined && { now: () => Date.now() + ahead }),
    })
  },

  /** {set?, stop?, go?, advance?}: a time, two switches, and milliseconds that pass at once. Answers the time. */
  clock(exchange, { set, stop, go, advance }) {
    const { clock } = exchange.world
    if (set !== undefined) clock.set(new Date(set as string | number).getTime())
    if (stop) clock.stop()
    if (go) clock.go()
    if (advance) exchange.tick(Number(advance))
    return clock.now
  },

  /** {market, price}: BTC/USDT is the spot market, BTC_USDT the contract. */
  price({ world, run }, { market = '', price }) {
    const contract = world.contractMarkets.get(String(market))
    const spot = contract ? undefined : world.marketNamed(String(market))
    ;(contract ?? spot)?.set(Number(price))
    if (spot) world.follow(spot)
    run()
  },

  /** {userId, id}: fills a spot order, whatever the price is. */
  fill({ world, run }, { userId, id }) {
    world.spot.complete(world.spot.find(String(userId), String(id)))
    run()
  },

  /** {name}: a session of that user without a password. Answers its token. */
  session: (exchange, { name }) => exchange.signIn(String(name)).token,

  /** {name, status, reason?}: what became of a user's identity: 2 verified, 3 refused for a reason, and so on. */
  verify({ world }, { name, status, reason = '' }) {
    const user = world.people.find(String(name)) ?? world.people.find(`${name}@example.com`)
    if (!user) throw new Refused('1002', `There is no user ${name}`)
    user.verification = Number(status)
    user.identity = { ...user.identity, failReason: String(reason) }
  },

  /** {id?, page?, version?}: clients, or those of one version, see an activity at their start; it leads to the page. */
  activity({ world }, { id = 1, page, version }) {
    const text = (value: unknown) => (value === undefined ? undefined : String(value))
    world.activity = { id: Number(id), page: text(page), version: text(version) }
  },

  /** {updateType}: a newer build of the client's code is there: 1 silently, 2 with a question, 3 with force, 0 not. */
  hotFix(exchange, { updateType }) {
    exchange.hotFix.updateType = Number(updateType)
  },

  /** {name}: what a known person such as "full" gets for signing in. */
  signIn: (exchange, { name }) => exchange.signIn(String(name)),

  /** {code, isNew?}: another client shows a code to be let in. Answers what became of it: shown, scanned, confirmed … */
  scanLogin({ world }, { code, isNew }) {
    if (isNew) world.scanLogins.set(String(code), 'shown')
    return world.scanLogins.get(String(code))
  },

  /** {as, method?, times?, code?, message?, milliseconds?, status?}: the next call goes wrong, as trouble.ts says. */
  trouble: (exchange, values) => exchange.trouble(values as unknown as Trouble),

  /** {path?}: ends the sockets whose path holds the text, all of them without one. */
  dropSockets: (exchange, { path }) => exchange.dropSockets(path === undefined ? undefined : String(path)),
}

export function control(exchange: Exchange): Hono {
  return new Hono().post('/:act', async (c) => {
    const act = acts[c.req.param('act')]
    const text = await c.req.text()
    try {
      if (!act) throw new Refused('1002', `There is only ${Object.keys(acts).join(', ')}`)
      return c.json({ data: act(exchange, text ? JSON.parse(text) : {}) ?? null })
    } catch (error) {
      return c.json({ error: String(error) }, 400)
    }
  })
}
