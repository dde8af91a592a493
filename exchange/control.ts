import { Hono } from 'hono'
import type { Exchange } from './exchange'
import { take } from './seed/otc'
import type { Trouble } from './trouble'
import type { ContractMarket } from './world/ContractMarket'
import { liquidate } from './world/contracts/force'
import { decimal } from './world/Ledger'
import { buyerOf, type OtcOrder } from './world/Otc'
import { Refused } from './world/Refused'
import type { User } from './world/users'
import type { World } from './world/World'

type Values = Record<string, string | number | boolean | undefined>

/** A known person: "full", "new" … */
export function userNamed({ people }: World, name: Values[string]): User {
  const user = people.find(String(name)) ?? people.find(`${name}@example.com`)
  if (!user) throw new Refused('1002', `There is no user ${name}`)
  return user
}

function contractNamed({ contractMarkets }: World, name: Values[string]): ContractMarket {
  const market = contractMarkets.get(String(name))
  if (!market) throw new Refused('1002', `There is no contract ${name}`)
  return market
}

/** The steps of an order between people, by whoever may do them. */
const otcSteps = ({ otc }: World): Record<string, (order: OtcOrder) => void> => ({
  accept: otc.accept,
  reject: otc.reject,
  timeOut: otc.timeOut,
  pay: otc.pay,
  cancel: (order) => otc.cancel(order, buyerOf(order)),
  release: (order) => otc.release(order),
  buyerWins: (order) => otc.decide(order, 'buyer'),
  sellerWins: (order) => otc.decide(order, 'seller'),
})

const accountsOf = ({ futures, contest, second }: World) => [futures, contest.contracts, second]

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
    if (stop) {
      clock.stop()
      // What was due before it would otherwise come later, and move a price that has been set.
      exchange.run()
    }
    if (go) clock.go()
    if (advance) exchange.tick(Number(advance))
    return clock.now
  },

  /** {market, price}: BTC/USDT is the spot market, BTC_USDT the contract; the second contract follows it. */
  price({ world, run }, { market = '', price }) {
    const contract = world.contractMarkets.get(String(market))
    const spot = contract ? undefined : world.marketNamed(String(market))
    ;(contract ?? spot)?.set(Number(price))
    if (spot) world.follow(spot)
    if (contract) world.followContract(contract)
    world.followLoans()
    run()
  },

  /** {market, price}: moves only the mark price of a contract there, on which positions live; from now on it stays off. */
  markPrice({ world, run }, { market = '', price }) {
    const contract = contractNamed(world, market)
    contract.push *= Number(price) / contract.mark
    if (contract.second) contract.second.push = contract.push
    world.followContract(contract)
    run()
  },

  /** {userId, id}: fills an order of the spot or a contract account, whatever the price is. */
  fill({ world, run }, { userId, id }) {
    const [user, order] = [String(userId), String(id)]
    const contracts = accountsOf(world).find((one) => one.marketOf(order))
    if (contracts) contracts.fills.complete(contracts.findOrder(user, order))
    else world.spot.complete(world.spot.find(user, order))
    run()
  },

  /** {name, market}: closes the positions of a known person in a contract market by force, in all accounts. */
  liquidate({ world, run }, { name, market }) {
    const { userId } = userNamed(world, name)
    const { symbol } = contractNamed(world, market)
    for (const contracts of accountsOf(world)) {
      const stake = contracts.stakesOf(userId).find((one) => one.market.symbol === symbol)
      for (let position = stake?.positions[0]; stake && position; [position] = stake.positions)
        liquidate(contracts, stake, position)
    }
    run()
  },

  /** {begins?, ends?}: when the trading competition is held; one whose end has passed is settled at once. */
  contest({ world, run }, { begins, ends }) {
    const timeOf = (time: Values[string], usual: number) =>
      time === undefined ? usual : new Date(time as string | number).getTime()
    world.contest.set(timeOf(begins, world.contest.begins), timeOf(ends, world.contest.ends))
    run()
  },

  /** {name, coin, amount}: a deposit is on its way, a minute long. Answers its id; {id, status} ends it: 2 arrived, 1 failed. */
  deposit({ world }, { name, coin, amount, id, status = 2 }) {
    const found = world.deposits.all.find((one) => one.id === Number(id))
    if (found) return world.deposits.end(found, Number(status))
    const kind = world.coins.get(String(coin))
    if (!kind) throw new Refused('1002', `There is no coin ${coin}`)
    const deposit = world.deposits.announce(userNamed(world, name).userId, kind, decimal(String(amount)))
    world.deposits.confirm(deposit)
    return deposit.id
  },

  /** {id, status}: the next step of a withdrawal: "1" checked, "3" under way, "6" arrived, "5" failed. */
  withdrawal({ world }, { id, status }) {
    const found = world.withdrawals.all.find((one) => one.id === String(id))
    if (found) world.withdrawals.move(found, String(status))
  },

  /**
   * {id?, act}: the next step of an order between people: accept, reject, timeOut, pay, cancel, release, and buyerWins or
   * sellerWins for one under appeal. Without an id the last order is meant. Answers its status.
   */
  otc({ world, run }, { id, act }) {
    const order = world.otc.orders.find((one) => one.id === Number(id)) ?? world.otc.orders.at(-1)
    const step = otcSteps(world)[String(act)]
    if (!order || !step) throw new Refused('1002', `There is only ${Object.keys(otcSteps(world)).join(', ')}`)
    step(order)
    run()
    return order.status
  },

  /** {name, adId?, money?}: somebody orders on an offer, the last one without an id. Answers the order's id. */
  otcOrder({ world, run }, { name, adId, money }) {
    const ad = world.otc.ads.find((one) => one.id === Number(adId)) ?? world.otc.ads.at(-1)
    if (!ad) throw new Refused('1002', 'Nobody offers anything')
    const order = take(world.otc, ad, userNamed(world, name).userId, money === undefined ? undefined : String(money))
    run()
    return order.id
  },

  /** {name}: a session of that user without a password. Answers its token. */
  session: (exchange, { name }) => exchange.signIn(String(name)).token,

  /** {name, status, reason?}: what became of a user's identity: 2 verified, 3 refused for a reason, and so on. */
  verify({ world }, { name, status, reason = '' }) {
    const user = userNamed(world, name)
    user.verification = Number(status)
    user.decided = world.now()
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

  /** {appId, version}: another version of a mini-app is published, be it newer or older. */
  miniApp({ world }, { appId, version }) {
    world.miniApps.versions.set(Number(appId), Number(version))
  },

  /** {name}: what a known person such as "full" gets for signing in. */
  signIn: (exchange, { name }) => exchange.signIn(String(name)),

  /** {code, isNew?}: another client shows a code to be let in. Answers what became of it: shown, scanned, confirmed … */
  scanLogin({ world }, { code, isNew }) {
    if (isNew) world.scanLogins.set(String(code), 'shown')
    return world.scanLogins.get(String(code))
  },

  /** {from, to, text, link?}: somebody, such as "new", says something to a user or in a chat. */
  say({ world }, { from, to, text, link }) {
    const sender = userNamed(world, from).userId
    const partner = world.people.find(`${to}@example.com`)?.userId
    const chat = world.chats.find(sender, partner ?? String(to))
    world.chats.say(chat, sender, { text: String(text), link: link as string | undefined })
  },

  /** {name, id}: somebody opens a red packet. */
  openPacket({ world }, { name, id }) {
    world.redPackets.take(world.redPackets.find(String(id)), userNamed(world, name).userId)
  },

  /**
   * {as, method?, times?, …}: the next call, or so many, go wrong as trouble.ts says. All answers late, late by chance, or
   * sparse, and the sockets silent:
   *   {"as": "wait", "milliseconds": 700, "times": 1e9}
   *   {"as": "wait", "milliseconds": 0, "upTo": 1500, "times": 1e9}
   *   {"as": "sparse", "absent": "null", "times": 1e9}, or "missing"
   *   {"as": "silence", "path": "/usdt/ws/public"}; all without a path, and with "only": "open" not those opened later
   * {"as": "over"} ends all of it.
   */
  trouble(exchange, { as, path, only, ...values }) {
    if (as === 'over') exchange.endTrouble()
    else if (as === 'silence') exchange.silence(path as string | undefined, only as 'open' | undefined)
    else exchange.trouble({ as, ...values } as unknown as Trouble)
  },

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
