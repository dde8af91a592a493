import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { expect, test, vi } from 'vitest'
import { testExchange } from '../../../../exchange/forTests'
import { CacheTimeEvent, commonEventBus, WSSwitchState } from '../utils/EventBus'
import { DNSIpTool } from './DNSIpTool'
import { NetworkTool } from './NetworkTool'
import { addressOf } from './QVHost'

test('a new domain moves all hosts, keeps the built-in addresses, and reopens the sockets once', async () => {
  const { settings } = testExchange().keys
  const heard = vi.fn()
  commonEventBus.on(WSSwitchState, heard)
  commonEventBus.on(CacheTimeEvent, () => heard('time'))
  expect(addressOf('lever')).toBe('https://vip.example.org/api/m/lever/V1_6/')
  DNSIpTool.defaultDns({ domain: 'example.net' })
  expect(NetworkTool.route(`${addressOf('analysis')}getKline`)).toEqual({
    url: 'https://example.net/api/m/V1_6/getKline',
    headers: { host: 'als.example.net' },
  })
  expect(defaultQVCacheManager.getForeverData('diff')).toBe(`${settings.diffIp}:60001`)
  expect(NetworkTool.route('https://other.example.com').headers).toEqual({})
  await Promise.resolve()
  expect(heard.mock.calls).toEqual([[new WSSwitchState()]])
})
