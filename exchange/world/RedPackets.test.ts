import { expect, test } from 'vitest'
import { day } from './Clock'
import { decimal, zero } from './Ledger'
import { World } from './World'

const [sender, first, second] = ['10001', '10002', '10003']

test('a shared packet gives everyone something, all of it in the end, and what is left goes back', () => {
  const world = new World({ pace: 3_600_000, now: () => Date.UTC(2024, 0, 5) })
  const coin = world.coins.get('USDT')
  if (!coin) throw new Error('There is no USDT')
  const balance = (userId: string) => world.ledger.balance(userId, 'spot', 'USDT').available
  const before = [sender, first, second].map(balance)
  const gained = () =>
    [sender, first, second].map((one, index) =>
      balance(one)
        .minus(before[index] ?? zero)
        .toString(),
    )
  const send = (total: string, count: number) =>
    world.redPackets.send(coin, {
      owner: sender,
      total: decimal(total),
      count,
      isRandom: true,
      groupId: '800001',
      receiver: '',
      greeting: '',
    })

  // As little as there can be: one unit each.
  const least = send('0.0003', 3)
  for (const one of [first, first, second]) world.redPackets.take(least, one)
  expect(gained()).toEqual(['-0.0003', '0.0001', '0.0001'])
  world.clock.advance(day)
  expect(gained()).toEqual(['-0.0002', '0.0001', '0.0001'])

  for (let i = 0; i < 200; i++) {
    const { shares } = send('1', 200)
    expect(shares.reduce((sum, share) => sum.plus(share)).toString()).toBe('1')
    expect(shares.every((share) => share.compare(decimal('0.0001')) >= 0)).toBe(true)
  }
  expect(() => send('0.0002', 3)).toThrow()
  expect(() => send('0.00015', 1)).toThrow()
})
