import { randomInt } from 'node:crypto'
import type { Decimal } from 'qv_common/utils/NumUtil'
import type { Clock } from './Clock'
import { day } from './Clock'
import type { Coin } from './Coin'
import type { Chance } from './chance'
import { type Account, decimal, isAbove, type Ledger, negative, zero } from './Ledger'
import { Refused } from './Refused'

export const lifetime = day

/** A chat's, one for whoever scans its code, or a coupon for one person. */
export type PacketKind = 'chat' | 'channel' | 'bonus' | 'deduction'

const accountOf = (kind: PacketKind): Account => (kind === 'bonus' || kind === 'deduction' ? `coupons ${kind}` : 'spot')

export interface RedPacket {
  id: string
  kind: PacketKind
  owner: string
  coin: string
  total: Decimal
  count: number
  isRandom: boolean
  /** Where it lies: in a group, or with one person. */
  groupId: string
  receiver: string
  greeting: string
  time: number
  isExpired: boolean
  /** What those who open it get, one after the other. */
  shares: Decimal[]
  taken: { userId: string; amount: Decimal; time: number }[]
}

type Wanted = Partial<Pick<RedPacket, 'kind'>> &
  Pick<RedPacket, 'owner' | 'total' | 'count' | 'isRandom' | 'groupId' | 'receiver' | 'greeting'>

/** Money that people give away. What nobody has taken after a day goes back; a coupon lapses. */
export class RedPackets {
  readonly #all = new Map<string, RedPacket>()

  constructor(
    private readonly ledger: Ledger,
    private readonly clock: Clock,
    private readonly chance: Chance,
  ) {}

  /** The newest first. */
  get all(): RedPacket[] {
    return [...this.#all.values()].reverse()
  }

  find(id: string): RedPacket {
    const packet = this.#all.get(id)
    if (!packet) throw new Refused('1002', { zh: '红包不存在', en: 'There is no such red packet' })
    return packet
  }

  send(coin: Coin, wanted: Wanted): RedPacket {
    const { owner, total, count } = wanted
    const units = total.times(decimal(10 ** coin.digits))
    if (
      units.toString().includes('.') ||
      !Number.isInteger(count) ||
      count < 1 ||
      count > 200 ||
      isAbove(decimal(count), units)
    )
      throw new Refused('2003', { zh: '红包金额或个数有误', en: 'This amount or number of packets is not possible' })
    // Whoever knows the code of a channel's packet may take from it.
    const id = String(wanted.kind === 'channel' ? randomInt(1e11, 1e12) : 700001 + this.#all.size)
    const packet: RedPacket = {
      kind: 'chat',
      ...wanted,
      id,
      coin: coin.code,
      time: this.clock.now,
      isExpired: false,
      taken: [],
      shares: this.#split(BigInt(units.toString()), count, wanted.isRandom).map((share) =>
        decimal(share.toString()).over(decimal(10 ** coin.digits)),
      ),
    }
    const change = { available: negative(total) }
    this.ledger.enter(owner, accountOf(packet.kind), coin.code, 'red packet', change, { reference: id })
    this.#all.set(id, packet)
    this.clock.at(packet.time + lifetime, () => this.#expire(packet))
    return packet
  }

  /** Gives the next share to a user; nothing if they have theirs already. */
  take(packet: RedPacket, userId: string): void {
    const { id, kind, coin, taken, shares, receiver } = packet
    if (taken.some((one) => one.userId === userId)) return
    if (receiver && receiver !== userId)
      throw new Refused('2004', { zh: '这不是给您的红包', en: 'This is for somebody else' })
    const amount = packet.isExpired ? undefined : shares[taken.length]
    if (!amount) return
    this.ledger.enter(userId, accountOf(kind), coin, 'red packet', { available: amount }, { reference: id })
    taken.push({ userId, amount, time: this.clock.now })
  }

  /** Whole units, at least one each. Chance gives each between nothing and twice the mean of what is left. */
  #split(units: bigint, count: number, isRandom: boolean): bigint[] {
    let left = units
    return Array.from({ length: count }, (_, index) => {
      const others = BigInt(count - index - 1)
      const mean = left / (others + 1n)
      const wish = isRandom ? (mean * BigInt(Math.floor(this.chance() * 2000))) / 1000n : mean
      const most = left - others
      const share = others === 0n ? left : wish < 1n ? 1n : wish > most ? most : wish
      left -= share
      return share
    })
  }

  #expire(packet: RedPacket): void {
    packet.isExpired = true
    const rest = packet.shares.slice(packet.taken.length).reduce((sum, share) => sum.plus(share), zero)
    if (!isAbove(rest) || accountOf(packet.kind) !== 'spot') return
    const { owner, coin, id: reference } = packet
    this.ledger.enter(owner, 'spot', coin, 'red packet back', { available: rest }, { reference })
  }
}
