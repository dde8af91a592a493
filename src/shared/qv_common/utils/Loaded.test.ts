import { expect, test } from 'vitest'
import { Loaded } from './Loaded'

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

test('who waits for a value is not told that it has come before it has, though it is renewed meanwhile', async () => {
  const answers: ((answer: string) => void)[] = []
  const loaded = new Loaded(() => new Promise<string>((resolve) => answers.push(resolve)))
  const seen = loaded.load().then(() => loaded.value)
  const renewed = loaded.renew()
  answers[0]?.('before the change')
  await new Promise((resolve) => setTimeout(resolve))
  answers[1]?.('after it')
  expect(await renewed).toBe(true)
  expect(await seen).toBe('after it')
})
