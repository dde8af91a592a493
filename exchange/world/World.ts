import { createCoins } from '../seed/coins'
import { createContractMarkets } from '../seed/contractMarkets'
import { createOtcMarkets } from '../seed/otc'
import { settle } from '../seed/settle'
import { createSpotMarkets } from '../seed/spotMarkets'
import { Chats } from './Chats'
import { Clock, hour } from './Clock'
import { Codes } from './Codes'
import { dqInUsdt } from './Coin'
import type { ContractMarket } from './ContractMarket'
import { Conversions } from './Conversions'
import { type Chance, chance } from './chance'
import { Contest } from './contracts/Contest'
import { Contracts } from './contracts/Contracts'
import { Deposits } from './Deposits'
import { Favourites } from './Favourites'
import { Friends } from './Friends'
import { followLoans, followPledges } from './forcedSales'
import { type Account, decimal, Ledger } from './Ledger'
import { Loans } from './Loans'
import { MiniApps } from './MiniApps'
import { Otc } from './Otc'
import { People } from './People'
import { PledgeLoans } from './PledgeLoans'
import { PriceAlerts } from './PriceAlerts'
import { RedPackets } from './RedPackets'
import { Refused } from './Refused'
import type { SpotMarket } from './SpotMarket'
import { SpotOrders } from './SpotOrders'
import { Wealth } from './Wealth'
import { Wires } from './Wires'
import { Withdrawals } from './Withdrawals'

export interface WorldOptions {
  seed?: number
  /** The real time, in milliseconds. */
  now?: () => number
  /** Fills the list of spot markets up to this number. */
  markets?: number
  /** The time between two steps of the prices, in milliseconds. */
  pace?: number
}

/** Something that changed for one user: what the private socket tells. */
export interface Notice {
  userId: string
  channel: 'Positions.change' | 'Trade.orderChange' | 'Fund.change'
  futuresAccountType: string
  symbol?: string
  data: object
}

/** Everything the exchange knows. Each reply and each frame is computed from it, so that no two can disagree. */
export class World {
  readonly seed: number
  /** When it began: the exchange's news are older than that. */
  readonly begin: number
  readonly clock: Clock
  readonly ledger: Ledger
  readonly people: People
  readonly codes: Codes
  /** What became of the codes that other clients show to be let in. */
  readonly scanLogins = new Map<string, 'shown' | 'scanned' | 'confirmed' | 'cancelled'>()
  /** What people have sent, by its id, and the tickets with which more may come. */
  readonly files = new Map<string, File>()
  readonly tickets = new Set<string>()
  readonly coins = createCoins()
  readonly spotMarkets: Map<string, SpotMarket>
  readonly contractMarkets: Map<string, ContractMarket>
  readonly secondMarkets: Map<string, ContractMarket>
  readonly loans: Loans
  readonly pledges: PledgeLoans
  readonly wealth: Wealth
  readonly spot: SpotOrders
  readonly futures: Contracts
  readonly contest: Contest
  /** The second contract: the same rules with an account of its own. */
  readonly second: Contracts
  readonly otc: Otc
  readonly chats: Chats
  readonly friends: Friends
  readonly redPackets: RedPackets
  readonly miniApps: MiniApps
  readonly wires: Wires
  readonly favourites: Favourites
  readonly deposits: Deposits
  readonly withdrawals: Withdrawals
  readonly conversions: Conversions
  readonly alerts: PriceAlerts
  /** What clients, or those of one version, are shown at the start. */
  activity?: { id: number; page?: string; version?: string }
  /** Who hears what changes for a user. */
  readonly listeners = new Set<(notice: Notice) => void>()

  constructor({ seed = 1, now = Date.now, markets = 0, pace = 1000 }: WorldOptions = {}) {
    this.seed = seed
    this.clock = new Clock(now)
    this.begin = this.clock.now
    this.ledger = new Ledger(this.now)
    this.people = new People(this.now)
    this.codes = new Codes(this.now)
    this.favourites = new Favourites(this.now)
    this.alerts = new PriceAlerts(this.now)
    this.deposits = new Deposits(this.ledger, this.clock, this.people, this.coins)
    this.withdrawals = new Withdrawals(this.ledger, this.clock, this.deposits, this.coins)
    this.conversions = new Conversions(this.ledger, this.coins, this.worth, this.now)
    this.spotMarkets = createSpotMarkets(seed, this.now, markets)
    this.contractMarkets = createContractMarkets(seed, this.now)
    const seconds = [...this.contractMarkets.values()].flatMap(({ second }) => second ?? [])
    this.secondMarkets = new Map(seconds.map((market) => [market.symbol, market]))
    this.loans = new Loans(this.ledger, this.worthIn, (account) => this.coinsOf(account), this.clock)
    this.pledges = new PledgeLoans(this.ledger, this.priceInDq, this.clock)
    this.wealth = new Wealth(this.ledger, this.clock)
    this.spot = new SpotOrders(this.ledger, this.loans, this.clock)
    const { ledger, clock, worth, listeners } = this
    const contracts = { ledger, clock, worth, listeners }
    this.futures = new Contracts({
      ...contracts,
      firstId: 500_001,
      accountOf: ({ contractType }) => `futures ${contractType}`,
      mixesCoins: true,
    })
    this.contest = new Contest(
      new Contracts({ ...contracts, firstId: 700_001, accountOf: () => 'futures competition' }),
      this.ledger,
      this.clock,
    )
    this.second = new Contracts({
      ...contracts,
      firstId: 900_001,
      accountOf: () => 'second contract',
      isPlain: true,
    })
    this.otc = new Otc(createOtcMarkets(this.worth), ledger, clock, this.contractAccountFor)
    this.miniApps = new MiniApps(ledger)
    this.wires = new Wires(ledger, clock)
    this.chats = new Chats(this.people, this.now)
    this.friends = new Friends(this.now)
    this.redPackets = new RedPackets(ledger, clock, this.chance('red packets'))
    settle(this)
    // 09:00 in Hong Kong.
    this.clock.every(hour, () => {
      if (new Date(this.now()).getUTCHours() === 1) this.conversions.runAutomatic()
    })
    this.clock.every(pace, () => {
      if (!this.clock.isHurrying || this.now() % 60_000 < pace) this.#movePrices()
    })
  }

  readonly now = (): number => this.clock.now

  /** A generator of its own for each purpose, such as "captcha". */
  readonly chance = (purpose: string): Chance => chance(this.seed, purpose)

  /** A spot market by its coins, in any case. */
  market(coin = '', quote = ''): SpotMarket {
    return this.marketNamed(`${coin}${quote}`)
  }

  /** A spot market by any of its names: BTC/USDT, btc_usdt, btcusdt, tnxbtcusdt. */
  readonly marketNamed = (name: string): SpotMarket => {
    const market = this.spotMarkets.get(`tnx${name.toLowerCase().replace(/^tnx|[/_-]/g, '')}`)
    if (!market) throw new Refused('1002', { zh: `没有${name}市场`, en: `There is no market ${name}` })
    return market
  }

  /** A spot market's book, with the orders of users in it. */
  book(market: SpotMarket, length: number, step = 0) {
    return market.book(length, step, this.spot.resting(market))
  }

  /** What the best buyer pays and the best seller wants. */
  bestPrices(market: SpotMarket): { buy: number; sell: number } {
    const { asks, bids } = this.book(market, 1)
    return { buy: bids[0]?.[0] ?? market.last, sell: asks[0]?.[0] ?? market.last }
  }

  /** The value of one coin in USDT; an audit token has that of its coin. */
  readonly worth = (code: string) => {
    const coin = this.coins.get(code)?.auditOf ?? code
    if (coin === 'USDT' || coin === 'KUSD') return decimal(1)
    if (coin === 'DQ') return decimal(dqInUsdt)
    return decimal(this.spotMarkets.get(`tnx${coin}usdt`.toLowerCase())?.last ?? 0)
  }

  /** The same in an account: the price of an isolated pair is its own, whatever other markets say. */
  readonly worthIn = (account: Account, coin: string) => {
    const [, name = ''] = /^lever (.*)/.exec(account) ?? []
    if (!name.startsWith(`${coin}/`)) return this.worth(coin)
    const { last, quote } = this.marketNamed(name)
    return decimal(last).times(this.worth(quote))
  }

  /** The contract account that trades with a coin, if there is one. */
  readonly contractAccountFor = (coin: string): Account | undefined => {
    const market = [...this.contractMarkets.values()].find(
      ({ quote, marginCoins = '' }) => quote === coin || marginCoins.split(',').includes(coin),
    )
    return market && `futures ${market.contractType}`
  }

  /** What a coin costs in DQ, as its market shows it. */
  readonly priceInDq = (coin: string) => decimal(coin === 'DQ' ? 1 : this.market(coin, 'DQ').last)

  /** The coins that an account can hold. */
  coinsOf(account: Account): string[] {
    return account.startsWith('lever ') ? account.slice(6).split('/') : [...this.coins.keys()]
  }

  /** Tells a user's private sockets what has changed. */
  tell(notice: Notice): void {
    for (const hear of this.listeners) hear(notice)
  }

  /** Does what waits for a market's price. */
  follow(market: SpotMarket): void {
    this.spot.follow(market)
    this.alerts.follow(market)
  }

  /** The same for a contract's price. */
  followContract(market: ContractMarket): void {
    for (const contracts of [this.futures, this.contest.contracts, this.second]) contracts.follow(market)
    if (market.second) this.followContract(market.second)
  }

  /** Does what loans need once prices have moved. */
  followLoans(): void {
    followLoans(this)
    followPledges(this)
  }

  /** A contract's book, with the orders of users in it. */
  contractBook(market: ContractMarket, length: number, step = 0) {
    return market.book(length, step, [...this.futures.resting(market), ...this.second.resting(market)])
  }

  #movePrices(): void {
    for (const market of this.spotMarkets.values()) {
      if (market.isSilent) continue
      if (!market.isSteady) market.move()
      this.follow(market)
    }
    for (const market of this.contractMarkets.values()) {
      market.move()
      this.followContract(market)
    }
    this.followLoans()
  }
}
