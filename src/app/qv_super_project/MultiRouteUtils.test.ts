import { Route } from 'platform/Route'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { expect, test, vi } from 'vitest'
import { testHost } from '../../../host/forTests'
import { MultiRouteUtils, readRoute } from './MultiRouteUtils'

test('the host opens a further screen, and closes it when its first page ends', async () => {
  const { calls } = testHost()
  MultiRouteUtils.newFeatureActivity('RedPacketSend', '')
  QVNavigator.routes = [new Route('', { name: 'RedPacketSend' })]
  QVNavigator.pop()
  await vi.waitFor(() =>
    expect(calls).toEqual([
      ['com.qv.global/perferences', 'showFeatureActivity', { route: 'RedPacketSend', params: '' }],
      ['com.qv.global/perferences', 'closeFeatureActivity', {}],
    ]),
  )
})

test.each([
  ['NetworkConfig', { name: 'NetworkConfig', params: {} }],
  ['RedPacketDetail/more/9?{"other":1}', { name: 'RedPacketDetail', params: {} }],
  ['ShowWebView?{"pageParams":{"url":"https://a/b?c"}}', { name: 'ShowWebView', params: { url: 'https://a/b?c' } }],
])('the route %s', (route, read) => {
  expect(readRoute(route)).toEqual(read)
})
