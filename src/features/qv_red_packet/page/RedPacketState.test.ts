import { shown } from 'platform/forTests'
import { pushPage, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { overlay } from 'qv_common/widgets/overlay'
import { Localized } from 'qv_localizable/Localized'
import { beforeEach, expect, test, vi } from 'vitest'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { testHost } from '../../../../host/forTests'
import { ChatPlace, RedPacketState } from './RedPacketState'

const me = '10001'
let exchange: ReturnType<typeof testExchange>
const spent = () => exchange.world.redPackets.all.filter(({ owner }) => owner === me).map(({ total }) => `${total}`)

beforeEach(async () => {
  await Localized.init()
  exchange = testExchange()
  await signIn(exchange)
  vi.stubGlobal('history', { pushState() {}, back() {} })
  vi.stubGlobal('document', { activeElement: null, hidden: true })
  vi.stubGlobal('HTMLElement', class {})
  void pushPage('RedPacketSendScreen', () => null)
})

/** Enters what the security page asks for. */
async function prove(password: string): Promise<void> {
  await vi.waitFor(() => expect(QVNavigator.stack.at(-1)?.options.name).toBe('CommonSecurityValidation'))
  QVNavigator.pop({ password, dynamicCode: '', googleCode: '' })
}

test('a packet that is paid for is put into its chat without being paid again', async () => {
  let fails = true
  const addRedPacketMessage = vi.fn(() => {
    if (fails) throw new Error('The chat is not there')
  })
  testHost({
    'com.mirn.parley': {
      getBaseUrl: () => 'https://chat.example.org/parley/sdk',
      getReceiveTimeout: () => 15,
      addRedPacketMessage,
      getHeaders: () => JSON.stringify({ 'chat-user': me }),
    },
  })
  const page = shown(new RedPacketState(ChatPlace({ chaterId: '10013', chaterType: 1 })))
  await vi.waitFor(() => expect(page.coin?.name).toBe('usdt'))
  page.amount.text = '1000000'
  expect(page.hindrance).not.toBe('')
  page.amount.text = '12.5'

  const wrong = page.send()
  await prove('000000')
  await wrong
  expect(spent()).toEqual([])
  expect(overlay.content.text).toContain('password')

  const sent = page.send()
  await prove('123456')
  await sent
  expect(spent()).toEqual(['12.5'])
  fails = false
  const close = vi.fn()
  vi.stubGlobal('window', { close })
  await page.send()
  expect(spent()).toEqual(['12.5'])
  expect(addRedPacketMessage).toHaveBeenCalledTimes(2)
  expect(close).toHaveBeenCalled()
  expect(addRedPacketMessage).toHaveBeenLastCalledWith(expect.objectContaining({ chaterId: '10013', chaterType: '1' }))
})
