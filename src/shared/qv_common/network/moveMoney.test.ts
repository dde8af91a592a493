import { beforeEach, expect, test, vi } from 'vitest'
import type { Exchange } from '../../../../exchange/exchange'
import { signIn, testExchange, testPages } from '../../../../exchange/forTests'
import { QVNavigator } from '../navigator/QVNavigator'
import { CommonToast } from '../widgets/CommonToast'
import { overlay } from '../widgets/overlay'
import { moveMoney } from './moveMoney'

let exchange: Exchange
beforeEach(async () => {
  exchange = testExchange()
  testPages()
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await signIn(exchange)
})

test.each([
  ['done', {}],
  ['refused', { as: 'refuse' }],
  ['unknown', { as: 'html' }],
] as const)(
  'what one user has sent holds nobody who signs in meanwhile, and its end (%s) is not theirs',
  async (end, how) => {
    const toast = vi.spyOn(CommonToast, 'show')
    exchange.trouble({ as: 'wait', method: 'doTransferIn', milliseconds: 100 })
    if ('as' in how) exchange.trouble({ ...how, method: 'doTransferIn' })
    const sent = moveMoney('cross', 'doTransferIn', { coin: 'USDT', amount: '1' })
    expect(overlay.isBusy).toBe(true)
    await signIn(exchange, 'shop2')
    expect(overlay.isBusy).toBe(false)
    expect(await sent).toBe(end)
    expect([toast.mock.calls, QVNavigator.stack.map(({ options }) => options.name)]).toEqual([[], ['Home']])
  },
)
