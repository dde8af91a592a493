import { expect, test } from 'vitest'
import { readRoute } from './MultiRouteUtils'

test.each([
  ['NetworkConfig', { name: 'NetworkConfig', params: {} }],
  ['RedPacketDetail/more/9?{"other":1}', { name: 'RedPacketDetail', params: {} }],
  ['ShowWebView?{"pageParams":{"url":"https://a/b?c"}}', { name: 'ShowWebView', params: { url: 'https://a/b?c' } }],
])('the route %s', (route, read) => {
  expect(readRoute(route)).toEqual(read)
})
