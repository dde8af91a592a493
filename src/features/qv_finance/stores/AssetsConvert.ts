import { runInAction } from 'mobx'
import { observed } from 'platform/PageState'
import { at, nonEmpty, or, type Read, record } from 'platform/read'
import { ofSession } from 'qv_common/model/ofSession'
import { General } from 'qv_common/network/General'
import { Newest } from 'qv_common/utils/Newest'
import { QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QvDiff } from 'qv_futures/QvDiff'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { sum, type Worth } from '../model/Worth'
import { noteFirstFunding } from './firstFunding'
import type { FuturesCategory } from './tabs'

const figure = or(nonEmpty, '0')
const account = (name: string, dq = 'Dq', usdt = 'Usdt') =>
  record({
    USDT: at(`${name}TotalIn${usdt}`, figure),
    DQ: at(`${name}TotalIn${dq}`, figure),
    BTC: at(`${name}TotalInBtc`, figure),
  })
/** What the reply holds under flat names, by account. */
const accounts = {
  spot: account('spot'),
  finance: account('financial'),
  crossLever: account('cross'),
  crossNetLever: account('crossNet'),
  isolatedLever: account('isolatedLever'),
  isolatedNetLever: account('isolatedLeverNet'),
  pledgeNet: account('pledgeNet'),
  quantitative: account('quantitative'),
  // Without a value in DQ: that of CNY stands for it.
  futuresPledge: account('futuresPledgeNet', 'Rmb', 'Usd'),
}
type Accounts = Record<keyof typeof accounts, Worth>
const summary: Read<Accounts> = (data) =>
  Object.fromEntries(Object.entries(accounts).map(([name, read]) => [name, read(data)])) as Accounts

/** Of the perpetual contracts that are paid in USDT, or in DQ. */
type ContractArea = 'usdt' | 'dq'
const contractWorth = (area: ContractArea, name: string) =>
  record({
    USDT: at(`${area}.usd.${name}`, figure),
    DQ: at(`${area}.cny.${name}`, figure),
    BTC: at(`${area}.btc.${name}`, figure),
  })

async function requestFutures(area: ContractArea) {
  const info = await QVModuleService.use<QvFutures>('qv_futures')?.requestAssetInfo(area === 'dq' ? 'DQ' : 'U')
  if (!info) return
  const worth = (name: string) => contractWorth(area, name)(info)
  // The net balance has the profit of open positions in it.
  return { balance: worth('accountBalance'), net: worth('accountNetBalance'), profit: worth('allUnrealizedPnl') }
}
type FuturesWorth = Record<keyof NonNullable<Awaited<ReturnType<typeof requestFutures>>>, Worth | undefined>

/** USDT in the second contract, with what its positions and orders hold. */
async function requestDiff(): Promise<string | undefined> {
  // The account's own balance leaves out what is not free.
  const coins = await QVModuleService.use<QvDiff>('qv_diff')?.requestAssetList()
  return coins && (coins.find(({ name }) => name.toUpperCase() === 'USDT')?.amount ?? '0')
}

/** Paid in USDT and in DQ together. Few have anything in DQ, so without an answer it counts as nothing. */
function inBoth(inUsdt?: FuturesWorth, inDq?: FuturesWorth): FuturesWorth | undefined {
  if (!inUsdt || !inDq) return inUsdt
  const both = (name: keyof FuturesWorth) => sum(inUsdt[name], inDq[name])
  return { balance: both('balance'), net: both('net'), profit: both('profit') }
}

/** The second contract names no value in other money, so the rates give it. */
export function worthOfUsdt(amount?: string): Worth | undefined {
  if (amount === undefined) return undefined
  const { usdt2dq = '', usdt2btc = '' } = QVExchangeRateManager.getExchangeRateModel() ?? {}
  const at = (rate: string) => (StringUtil.isNum(rate) ? StringUtil.multiplyDecStr(amount, rate) : '')
  return { USDT: amount, DQ: at(usdt2dq), BTC: at(usdt2btc) }
}

/** What comes with one answer. */
class Part<T> {
  value?: T = undefined
  /** The value that the total has in it. */
  counted?: T = undefined
  /** It was asked for before a change, so it fits no answer that came after it. */
  isOld = false
  readonly #newest = new Newest()

  constructor(private readonly request: () => Promise<T | undefined>) {
    observed(this)
  }

  change(isNeeded: boolean): void {
    this.#newest.change()
    this.isOld = (isNeeded || this.isOld) && this.value !== undefined
  }

  /** Tells whether an answer has come. */
  async ask(): Promise<boolean> {
    const counts = this.#newest.ask()
    const value = await this.request()
    if (value !== undefined && counts()) {
      this.value = value
      this.isOld = false
    }
    return value !== undefined
  }

  count(): void {
    this.counted = this.value
  }
}

/** What a page shows on top: an account that the main API knows, one of the contracts, or everything together. */
export type AssetsFigure = 'main' | FuturesCategory | 'total'

/** What the signed-in user holds in each account; a member is missing until it has once arrived. */
class AssetsConvert {
  readonly #main = new Part(() => General.ask('assets', 'assetsConvert', {}, summary))
  readonly #usdtFutures = new Part(() => requestFutures('usdt'))
  readonly #dqFutures = new Part(() => requestFutures('dq'))
  readonly #diff = new Part(requestDiff)
  readonly #parts: readonly Part<unknown>[] = [this.#main, this.#usdtFutures, this.#dqFutures, this.#diff]
  readonly #partsOf: Readonly<Record<AssetsFigure, readonly Part<unknown>[]>> = {
    main: [this.#main],
    usd: [this.#usdtFutures, this.#dqFutures, this.#main],
    diff: [this.#diff],
    total: this.#parts,
  }
  private failed = false
  readonly #newest = new Newest()

  get main(): Accounts | undefined {
    return this.#main.value
  }

  get usdFutures(): FuturesWorth | undefined {
    return inBoth(this.#usdtFutures.value, this.#dqFutures.value)
  }

  /** What the open positions of contracts have made that are paid in a coin. */
  profitIn(coin: string): string {
    if (coin.toUpperCase() === 'DQ') return this.#dqFutures.value?.profit.DQ ?? '0'
    return coin.toUpperCase() === 'USDT' ? (this.#usdtFutures.value?.profit.USDT ?? '0') : '0'
  }

  get diffFutures(): Worth | undefined {
    return worthOfUsdt(this.#diff.value)
  }

  /** Everything together, as it last was at one time. */
  get total(): Worth | undefined {
    const main = this.#main.counted
    const usdFutures = inBoth(this.#usdtFutures.counted, this.#dqFutures.counted)
    if (!main || !usdFutures) return undefined
    const { spot, finance, crossNetLever, isolatedNetLever, pledgeNet, quantitative, futuresPledge } = main
    const parts = [spot, finance, crossNetLever, isolatedNetLever, pledgeNet, quantitative, futuresPledge]
    return sum(...parts, usdFutures.balance, usdFutures.profit, worthOfUsdt(this.#diff.counted))
  }

  /** The futures account as a row and a page show it. */
  get futuresNet(): Worth | undefined {
    return sum(this.usdFutures?.net, this.main?.futuresPledge)
  }

  /** Who has nothing in DQ, or no account there, need not wait for that answer. */
  #isNeeded(part: Part<unknown>): boolean {
    return part !== this.#dqFutures || !StringUtil.isZero(this.#dqFutures.value?.balance.DQ ?? '0')
  }

  /** Something of a figure is not known, or only from before a change. */
  #isOld(figure: AssetsFigure): boolean {
    return this.#partsOf[figure].some((part) => part.isOld || (this.#isNeeded(part) && part.value === undefined))
  }
  get isBehind(): boolean {
    return this.#isOld('total')
  }

  /** The last refresh failed, and the figure is not what there is. */
  hasFailed(figure: AssetsFigure): boolean {
    return this.failed && this.#isOld(figure)
  }

  /** Coins may have moved since, also into DQ: what was asked for before no longer counts. */
  change({ inDq = false } = {}): void {
    this.#newest.change()
    this.failed = false
    for (const part of this.#parts) part.change(inDq || this.#isNeeded(part))
  }

  /**
   * Coins that have moved from one account to another would be in both, or in none, as long as one of the answers is
   * older. So the total stays until nothing is old.
   */
  #count(): void {
    if (this.#parts.some(({ isOld }) => isOld)) return
    runInAction(() => {
      for (const part of this.#parts) part.count()
    })
  }

  /** Asks for what is wanted, and for all that is old. */
  async #load(...wanted: Part<unknown>[]): Promise<boolean[]> {
    const old = this.#parts.filter(({ isOld }) => isOld)
    const came = new Set<Part<unknown>>()
    await Promise.all(
      [...new Set([...wanted, ...old])].map(async (part) => {
        if (await part.ask()) came.add(part)
        if (!this.total) this.#count()
      }),
    )
    // Nobody tells of coins that were moved on another device, so some new answers alone don't fit the rest.
    if (old.length || this.#parts.every((part) => came.has(part) || !this.#isNeeded(part))) this.#count()
    if (!this.#parts.every((part) => !part.isOld || came.has(part))) return wanted.map(() => false)
    return wanted.map((part) => came.has(part))
  }

  // Each tells whether the answers have come that matter. Without one, what was known before stays.

  async requestContracts(): Promise<boolean> {
    const [hasUsdt, hasDiff] = await this.#load(this.#usdtFutures, this.#diff, this.#dqFutures)
    return !!hasUsdt && !!hasDiff
  }

  readonly refresh = async (): Promise<boolean> => {
    const counts = this.#newest.ask()
    const answers = await this.#load(this.#main, this.#usdtFutures, this.#diff, this.#dqFutures)
    const isDone = answers.slice(0, 3).every(Boolean)
    if (counts()) this.failed = !isDone
    // What was only not known must not look like the first money when it is there.
    if (this.total?.BTC && answers.every(Boolean)) noteFirstFunding(this.total)
    return isDone
  }
}

export const assets = ofSession(() => observed(new AssetsConvert()))
