import { hour } from '../world/Clock'
import { neededConfirmations } from '../world/Deposits'
import { decimal } from '../world/Ledger'
import type { User } from '../world/users'
import type { World } from '../world/World'

/** Gives a user six weeks of deposits and withdrawals, most of USDT, with some in every state. */
export function liveMoney(world: World, userId: string): void {
  const { clock, coins, deposits } = world
  const now = clock.now
  for (let index = 44; index >= 1; index--) {
    clock.set(now - index * 23 * hour)
    const coin = coins.get(index % 8 ? 'USDT' : 'BTC')
    if (!coin) continue
    const amount = decimal(index % 8 ? 100 + index * 5 : `0.0${index}`)
    const from = index % 6 ? '' : String(600001 + deposits.all.length)
    const deposit = deposits.announce(userId, coin, amount, { chain: 1 + (index % 2), from })
    deposit.confirmations = index > 3 ? neededConfirmations : index
    // The newest are still on their way.
    if (index > 2) deposits.end(deposit, index % 11 === 0 ? 1 : index % 13 === 0 ? 3 : 2)
    withdraw(world, userId, index)
  }
  clock.set(now)
}

/** Those that still wait are of ETH, so that all USDT are free. */
function withdraw({ coins, deposits, withdrawals }: World, userId: string, index: number): void {
  const status = ['4', '4', '1', '3', '2', '5', '7', '8'][index - 1] ?? '6'
  const coin = coins.get(index <= 4 ? 'ETH' : 'USDT')
  if (!coin) return
  const { address } = deposits.addressOf('', coin, 1)
  const amount = decimal(index <= 4 ? `0.${index}` : 50 + index)
  const withdrawal = withdrawals.send(userId, coin, { chain: 1, address, amount })
  withdrawal.isInner = index % 6 === 1
  if (status !== '4') withdrawals.move(withdrawal, status)
}

/** Gives users two places outside to send USDT to, the first one on the white list. */
export function saveAddresses({ withdrawals }: World, users: readonly User[]): void {
  for (const { userId } of users)
    withdrawals
      .addressesOf(userId)
      .push(
        { id: '1', coin: 'USDT', chain: 1, address: `0x${'a1'.repeat(20)}`, label: 'Cold wallet', isWhite: true },
        { id: '2', coin: 'USDT', chain: 2, address: `T${'b2'.repeat(16)}c`, label: 'Old exchange', isWhite: false },
      )
}
