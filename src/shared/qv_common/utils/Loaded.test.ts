import { expect, test } from 'vitest'
import { moneyMoves } from '../network/moneyMoves'
import { Balance, Loaded } from './Loaded'

test('what had come stays when a later request fails, and what was asked for before a change no longer counts', async () => {
  const answers: ((answer?: string) => void)[] = []
  const loaded = new Loaded(() => new Promise<string | undefined>((resolve) => answers.push(resolve)))
  const first = loaded.load()
  answers[0]?.()
  expect([await first, loaded.failed]).toEqual([false, true])
  const before = loaded.load()
  const after = loaded.renew()
  answers[2]?.('new')
  await after
  answers[1]?.('old')
  await before
  expect(loaded).toMatchObject({ value: 'new', failed: false })
  const last = loaded.load()
  answers[3]?.()
  await last
  expect(loaded).toMatchObject({ value: 'new', failed: true })
})

test('a balance counts though its page renews it meanwhile, unless money has moved since it was asked for', async () => {
  const answers: ((answer: string) => void)[] = []
  const balance = new Balance(() => new Promise<string>((resolve) => answers.push(resolve)))
  const asked = balance.load()
  void balance.renew()
  answers[0]?.('5')
  await asked
  expect(balance.value).toBe('5')
  const before = balance.load()
  moneyMoves.count++
  const after = balance.renew()
  answers[2]?.('5')
  await before
  expect(balance.value).toBeUndefined()
  answers[3]?.('4')
  await after
  expect(balance.value).toBe('4')
})
