import { autorun, computed } from 'mobx'
import { now } from 'platform/now'
import { observed } from 'platform/PageState'
import { expect, test, vi } from 'vitest'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { ofSession } from './ofSession'
import { QVUserInfoManager } from './QVUserInfoManager'

test('a store belongs to its session, and views follow', async () => {
  const exchange = testExchange()
  await signIn(exchange)
  const assets = ofSession(() => observed({ total: '--' }))
  const seen: string[] = []
  const end = autorun(() => void seen.push(assets().total))
  const old = assets()
  old.total = '5'
  await QVUserInfoManager.sharedInstance.logout()
  old.total = 'late answer'
  expect(seen.slice(0, 2)).toEqual(['--', '5'])
  expect(assets().total).toBe('--')
  expect(seen.at(-1)).toBe('--')
  end()
})
test('time is observable while somebody looks', () => {
  vi.useFakeTimers({ now: 0 })
  const left = computed(() => Math.max(0, 3000 - now(1000)))
  const seen: number[] = []
  const end = autorun(() => void seen.push(left.get()))
  vi.advanceTimersByTime(5000)
  expect(seen).toEqual([3000, 2000, 1000, 0])
  end()
  expect(vi.getTimerCount()).toBe(0)
  vi.useRealTimers()
})
