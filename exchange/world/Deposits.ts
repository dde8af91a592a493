import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import type { Coin } from './Coin'
import { chance } from './chance'
import type { Ledger } from './Ledger'
import { Refused } from './Refused'

export interface Deposit {
  id: number
  userId: string
  coin: string
  address: string
  amount: Decimal
  /** It came from another user of the exchange. */
  isInner: boolean
  confirmations: number
  /** 0 waits for confirmations, 1 failed, 2 has arrived, 3 was taken back. */
  status: number
  time: number
  /** Of the transaction, or the number of the transfer inside the exchange. */
  hash: string
}

/** As many letters as wanted that look like chance and are always the same for a purpose. */
export function letters(purpose: string, count: number, of = '0123456789abcdef'): string {
  const next = chance(1, purpose)
  return Array.from({ length: count }, () => of[Math.floor(next() * of.length)]).join('')
}
const base58 = '123456789ABCDEFGHJKLMNPQRSTUVWXYZabcdefghijkmnopqrstuvwxyz'

/** A chain confirms a deposit with each of its blocks; after so many it has arrived. */
export const neededConfirmations = 6
const block = 10_000

/** What comes in from outside. */
export class Deposits {
  readonly all: Deposit[] = []
  /** Whose deposits of which coin go to the futures account. */
  readonly #toFutures = new Set<string>()

  constructor(
    private readonly ledger: Ledger,
    private readonly clock: Clock,
  ) {}

  /** Where a user sends a coin, on a chain counted from 1 if it has any. */
  addressOf(userId: string, coin: Coin, chain: number): { address: string; memo?: string } {
    const { name } = coin.chains[chain - 1] ?? {}
    if (coin.hasMemo) return { address: `r${letters(coin.code, 33, base58)}`, memo: userId }
    if (name === 'ERC20') return { address: `0x${letters(`eth ${userId}`, 40)}` }
    return { address: `${name === 'TRC20' ? 'T' : '1'}${letters(`${name ?? coin.code} ${userId}`, 33, base58)}` }
  }

  goesToFutures = (userId: string, coin: string): boolean => this.#toFutures.has(`${userId} ${coin}`)

  aim(userId: string, { code, toFutures }: Coin, isFutures: boolean): void {
    if (isFutures && !toFutures)
      throw new Refused('2001', { zh: `${code}只能充值到现货账户`, en: `${code} can only go to the spot account` })
    if (isFutures) this.#toFutures.add(`${userId} ${code}`)
    else this.#toFutures.delete(`${userId} ${code}`)
  }

  /** Something is on its way. */
  announce(userId: string, coin: Coin, amount: Decimal, { chain = 1, isInner = false } = {}): Deposit {
    const id = 600001 + this.all.length
    const { address } = this.addressOf(userId, coin, chain)
    const hash = isInner ? `W${id}` : `0x${letters(`deposit ${id}`, 64)}`
    const about = { id, userId, coin: coin.code, address, amount, isInner, hash }
    const deposit = { ...about, confirmations: 0, status: 0, time: this.clock.now }
    this.all.push(deposit)
    return deposit
  }

  /** Its chain goes on by itself, unless somebody ends the deposit before. */
  confirm(deposit: Deposit): void {
    this.clock.at(this.clock.now + block, () => {
      if (deposit.status) return
      deposit.confirmations++
      if (deposit.confirmations < neededConfirmations) this.confirm(deposit)
      else this.end(deposit, 2)
    })
  }

  /** It has arrived, or will not. */
  end(deposit: Deposit, status: number): void {
    if (deposit.status) throw new Refused('2001', 'That deposit has ended')
    const { userId, coin, amount, id } = deposit
    deposit.status = status
    if (status !== 2) return
    deposit.confirmations = neededConfirmations
    const account = this.goesToFutures(userId, coin) ? 'futures 1' : 'spot'
    this.ledger.enter(userId, account, coin, 'deposit', { available: amount }, { reference: String(id) })
  }
}
