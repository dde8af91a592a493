import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { expect, test, vi } from 'vitest'
import { testHost } from '../../../../host/forTests'
import { QVAppPreferences } from './QVAppPreferences'

test('a store that answers nothing once leaves the lock as it is', async () => {
  const read = vi.fn().mockReturnValue('salt:hash').mockReturnValueOnce('')
  testHost({ qv_credentials: { read } })
  defaultQVCacheManager.saveForeverData('hasGesturePasswordKey', true)
  // The first read is its own: nobody waits for that.
  const preferences = QVAppPreferences.sharedInstance
  await vi.waitFor(() => expect(read).toHaveReturned())
  expect(preferences.getHasGesturePassword()).toBe(true)
  expect(await preferences.getGesturePassword()).toBe('salt:hash')
})

test('the pattern of an earlier version moves to the protected store as a hash, and still unlocks', async () => {
  const kept = new Map<string, string>()
  testHost({
    qv_credentials: { read: ({ key }) => kept.get(key), write: ({ key, value }) => void kept.set(key, value) },
  })
  defaultQVCacheManager.saveForeverData('gesturePasswordKey', '01258')
  const preferences = QVAppPreferences.sharedInstance
  const stored = await preferences.getGesturePassword()
  expect(stored).toBe(kept.get('gesturePasswordKey'))
  expect(stored).not.toContain('01258')
  expect(defaultQVCacheManager.getForeverData('gesturePasswordKey')).toBeUndefined()
  expect(preferences.hasGesturePassword).toBe(true)

  expect(await preferences.checkGesturePassword('01258')).toBe(true)
  expect(await preferences.checkGesturePassword('85210')).toBe(false)
  await preferences.saveGesturePassword('')
  expect([await preferences.getGesturePassword(), preferences.hasGesturePassword]).toEqual(['', false])
  expect(await preferences.checkGesturePassword('')).toBe(false)
})
