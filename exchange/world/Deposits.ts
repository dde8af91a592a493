import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import type { Coin } from './Coin'
import { chance } from './chance'
import type { Ledger } from './Ledger'
import type { People } from './People'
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

export const onlySpot = (coin: string) =>
  new Refused('2001', { zh: `${coin}只能充值到现货账户`, en: `${coin} can only go to the spot account` })

/** What comes in from outside. */
export class Deposits {
  readonly all: Deposit[] = []
  /** Whose deposits of which coin go to the futures account. */
  readonly #toFutures = new Set<string>()

  constructor(
    private readonly ledger: Ledger,
    private readonly clock: Clock,
    private readonly people: People,
    private readonly coins: ReadonlyMap<string, Coin>,
  ) {}

  /** Where a user sends a coin, on a chain counted from 1 if it has any. */
  addressOf(userId: string, coin: Coin, chain: number): { address: string; memo?: string } {
    const { name } = coin.chains[chain - 1] ?? {}
    if (coin.hasMemo) return { address: `r${letters(coin.code, 33, base58)}`, memo: userId }
    if (name === 'ERC20') return { address: `0x${letters(`eth ${userId}`, 40)}` }
    return { address: `${name === 'TRC20' ? 'T' : '1'}${letters(`${name ?? coin.code} ${userId}`, 33, base58)}` }
  }

  /** Who gets a coin that is sent there, if the exchange has given out the address itself. */
  ownerOf(coin: Coin, chain: number, address: string): string | undefined {
    const place = address.startsWith('0x') ? address.toLowerCase() : address
    const ownerFor = (coin: Coin, chain: number) =>
      this.people.all.find(({ userId }) => this.addressOf(userId, coin, chain).address === place)?.userId
    const owner = coin.hasMemo ? undefined : ownerFor(coin, chain)
    if (owner) return owner
    for (const other of this.coins.values()) {
      const sample = this.addressOf('', other, 0).address
      // Everyone has the same account there, and only a memo tells whose coins they are.
      if (other.hasMemo && place.startsWith(sample))
        throw new Refused('2028', {
          zh: `这是平台的${other.code}充值地址，没有Memo无法入账`,
          en: `This is our own address for ${other.code}. Without a memo nobody would get the coins.`,
        })
      if (other !== coin && !other.chains.length && place[0] === sample[0] && ownerFor(other, 0))
        throw new Refused('2020', { zh: `这是${other.code}的地址`, en: `This is an address for ${other.code}` })
    }
  }

  goesToFutures = (userId: string, coin: string): boolean => this.#toFutures.has(`${userId} ${coin}`)

  aim(userId: string, { code, toFutures }: Coin, isFutures: boolean): void {
    if (isFutures && !toFutures) throw onlySpot(code)
    if (isFutures) this.#toFutures.add(`${userId} ${code}`)
    else this.#toFutures.delete(`${userId} ${code}`)
  }

  /** Something is on its way; from another user it has the number of their withdrawal. */
  announce(userId: string, coin: Coin, amount: Decimal, { chain = 1, from = '' } = {}): Deposit {
    const id = 600001 + this.all.length
    const { address } = this.addressOf(userId, coin, chain)
    const isInner = from !== ''
    const hash = isInner ? `W${from}` : `0x${letters(`deposit ${id}`, 64)}`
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
