import { expect, test } from 'vitest'
import { Newest } from './Newest'

test('an answer counts unless a later question was answered before, or a change came between', async () => {
  const newest = new Newest()
  const shown: string[] = []
  const answers: ((answer?: string) => void)[] = []
  const load = () =>
    newest.load(
      () => new Promise<string | undefined>((resolve) => answers.push(resolve)),
      (answer) => shown.push(answer),
    )
  const asked = [load(), load(), load(), load()]
  answers[1]?.('second')
  await asked[1]
  answers[0]?.('first')
  expect(await asked[0]).toBe(true)
  newest.change()
  answers[2]?.('before the change')
  answers[3]?.()
  expect(await Promise.all(asked)).toEqual([true, true, true, true])
  const last = load()
  const failing = load()
  const later = load()
  answers[6]?.('after it')
  await later
  answers[5]?.()
  answers[4]?.('too late')
  expect(await Promise.all([last, failing])).toEqual([true, true])
  const alone = load()
  answers[7]?.()
  expect(await alone).toBe(false)
  expect(shown).toEqual(['second', 'after it'])
})
