import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import type { Coin } from './Coin'
import type { Deposits } from './Deposits'
import { decimal, isAbove, type Ledger, negative } from './Ledger'
import { Refused } from './Refused'

export interface SavedAddress {
  id: string
  coin: string
  /** The number of its chain, counted from 1; 0 for a coin without chains. */
  chain: number
  address: string
  /** How the user calls it. */
  label: string
  isWhite: boolean
}

export interface Withdrawal extends Pick<SavedAddress, 'coin' | 'chain' | 'address'> {
  id: string
  userId: string
  amount: Decimal
  fee: string
  time: number
  /** "4" waits, "1" and "3" are under way, "6" has arrived; "2" and "5" have failed, "7" was taken back. */
  status: string
  /** To an address of the exchange itself; whose it is. */
  isInner?: boolean
  recipient?: string
}

const underWay = ['1', '3', '4']

/** What becomes of a withdrawal by itself, after so many milliseconds: somebody looks at it, it leaves, it arrives. */
const way = [
  ['1', 120_000],
  ['3', 10_000],
  ['6', 60_000],
] as const

/** Addresses outside: 0x… on the chains of Ethereum, T… on Tron's, letters and digits elsewhere. */
const forms: Record<string, RegExp> = { ERC20: /^0x[\da-fA-F]{40}$/, TRC20: /^T\w{33}$/ }

/** What leaves the exchange, and where people send it. */
export class Withdrawals {
  readonly all: Withdrawal[] = []
  readonly #addresses = new Map<string, SavedAddress[]>()

  constructor(
    private readonly ledger: Ledger,
    private readonly clock: Clock,
    private readonly deposits: Deposits,
    private readonly coins: ReadonlyMap<string, Coin>,
  ) {}

  addressesOf(userId: string): SavedAddress[] {
    const own = this.#addresses.get(userId) ?? []
    this.#addresses.set(userId, own)
    return own
  }

  /** Whether something can be sent there. Answers who gets it, if that is somebody here. */
  checkAddress(coin: Coin, chain: number, address: string): string | undefined {
    const { chains } = coin
    const { name = '' } = chains[chain - 1] ?? {}
    if (chains.length && !name) throw new Refused('2001', { zh: '请选择主网', en: 'Choose a network' })
    if (!(forms[name] ?? /^\w{10,}$/).test(address))
      throw new Refused('2020', { zh: '提现地址不正确', en: 'This is no address of that network' })
    return this.deposits.ownerOf(coin, chain, address)
  }

  /** Keeps an address for later. */
  save(userId: string, coin: Coin, about: Omit<SavedAddress, 'id' | 'coin'>): void {
    this.checkAddress(coin, about.chain, about.address)
    const own = this.addressesOf(userId)
    if (own.some((one) => one.coin === coin.code && one.chain === about.chain && one.address === about.address))
      throw new Refused('2024', { zh: '该地址已存在', en: 'This address is already saved' })
    own.push({ ...about, id: String(1 + Math.max(0, ...own.map(({ id }) => Number(id)))), coin: coin.code })
  }

  /** A saved address of the user. */
  saved(userId: string, id: string): SavedAddress {
    const found = this.addressesOf(userId).find((one) => one.id === id)
    if (!found) throw new Refused('1002', { zh: '没有该地址', en: 'There is no such address' })
    return found
  }

  forget(userId: string, address: SavedAddress): void {
    this.#addresses.set(
      userId,
      this.addressesOf(userId).filter((one) => one !== address),
    )
  }

  /** The next step of a withdrawal. What fails or is taken back comes back to its owner. */
  move(withdrawal: Withdrawal, status: string): void {
    const { userId, coin, amount, id, recipient, chain, fee } = withdrawal
    if (!underWay.includes(withdrawal.status))
      throw new Refused('2025', { zh: '该提现已结束', en: 'This withdrawal has ended' })
    withdrawal.status = status
    if (underWay.includes(status)) return
    const back = status === '6' ? {} : { available: amount }
    this.ledger.enter(userId, 'spot', coin, 'withdraw', { ...back, frozen: negative(amount) }, { reference: id })
    const kind = this.coins.get(coin)
    if (status !== '6' || !recipient || !kind) return
    const arrived = amount.minus(decimal(fee))
    this.deposits.end(this.deposits.announce(recipient, kind, arrived, { chain, from: id }), 2)
  }

  /** Goes on by itself until somebody takes it back or moves it. */
  follow(withdrawal: Withdrawal, [next, ...rest]: readonly (readonly [string, number])[] = way): void {
    if (!next) return
    const { status: before } = withdrawal
    const [status, milliseconds] = next
    this.clock.at(this.clock.now + milliseconds, () => {
      if (withdrawal.status !== before) return
      this.move(withdrawal, status)
      this.follow(withdrawal, rest)
    })
  }

  cancel(userId: string, id: string): void {
    const withdrawal = this.all.find((one) => one.userId === userId && one.id === id)
    if (withdrawal?.status !== '4')
      throw new Refused('2026', { zh: '该提现已无法取消', en: 'It is too late to cancel this withdrawal' })
    this.move(withdrawal, '7')
  }

  /** The amount is frozen until it has left; the fee is taken out of it. */
  send(
    userId: string,
    coin: Coin,
    { chain, address, amount }: Pick<Withdrawal, 'chain' | 'address' | 'amount'>,
  ): Withdrawal {
    const fee = coin.chains[chain - 1]?.fee ?? coin.fee
    const recipient = this.checkAddress(coin, chain, address)
    if (isAbove(decimal(fee), amount) || isAbove(decimal(coin.minimum), amount))
      throw new Refused('2021', { zh: '低于最小提现数量', en: 'Less than can be withdrawn' })
    const id = String(700001 + this.all.length)
    const change = { available: negative(amount), frozen: amount }
    this.ledger.enter(userId, 'spot', coin.code, 'withdraw', change, { reference: id })
    const about = { id, userId, coin: coin.code, chain, address, amount, fee }
    const withdrawal = { ...about, recipient, isInner: !!recipient, time: this.clock.now, status: '4' }
    this.all.push(withdrawal)
    return withdrawal
  }
}
