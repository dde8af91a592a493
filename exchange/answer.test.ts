import { General } from 'qv_common/network/General'
import { Localized } from 'qv_localizable/Localized'
import { expect, test, vi } from 'vitest'
import { signIn, testExchange } from './forTests'

test.each([
  ['zh', '资金密码错误', '委托成功'],
  ['vi', 'The fund password is wrong', 'Order placed'],
] as const)('a client in the language %s shows its user "%s" and "%s"', async (language, refusal, success) => {
  const log = vi.spyOn(console, 'log').mockImplementation(() => {})
  await signIn(testExchange())
  Localized.language = language
  const order = { currencyType: 'BTC', exchangeType: 'USDT', type: '1', acctype: '0', unitPrice: '100', number: '1' }
  const place = async (params: object) => {
    const reply = await General.doRequest('trans', 'doEntrust', { ...order, ...params }, () => true).catch((no) => no)
    return reply.message
  }
  expect(await place({ safePwd: '654321' })).toBe(refusal)
  expect(await place({ safePwd: '123456' })).toBe(success)
  expect(await place({ safePwd: '123456', type: '' })).toBe('type must be 0 or 1')
  await expect(General.doRequest('otc', 'noSuchCall', {}, () => true)).rejects.toMatchObject({
    message: 'The exchange does not know main otc noSuchCall',
  })
  expect(log).toHaveBeenLastCalledWith(expect.stringContaining('otc noSuchCall'))
})

test.each(['null', 'missing'] as const)('a sparse answer has what is empty as %s, late or not', async (absent) => {
  const exchange = testExchange()
  await signIn(exchange, 'new')
  const ask = () => General.doRequest('otc', 'getOtcUserAccount', {}, (data) => data)
  expect((await ask()).data).toEqual({ userAccount: [] })
  exchange.trouble({ as: 'sparse', absent })
  exchange.trouble({ as: 'wait', milliseconds: 5 })
  expect((await ask()).data).toEqual(absent === 'null' ? { userAccount: null } : {})
  expect((await ask()).data).toEqual({ userAccount: [] })
})

test('a number that is none is refused with a message', async () => {
  vi.spyOn(console, 'log').mockImplementation(() => {})
  await signIn(testExchange())
  const ask = (host: 'vip' | 'trans', method: string, params: Record<string, string>) =>
    General.doRequest(host, method, params, () => true).catch((no) => no.message)
  const packet = { safePassword: '123456', googleCode: '222222', currencyName: 'USDT', type: '1', totalAmount: '5' }
  for (const num of ['0', '1.5', 'x']) expect(await ask('vip', 'createRedPack', { ...packet, num })).toMatch(/number/)
  expect(await ask('vip', 'createRedPack', { ...packet, num: '2', totalAmount: 'x' })).toBe('x is no number')
  const chart = { currencyType: 'BTC', exchangeType: 'USDT', step: '60', size: 'x' }
  expect(await ask('trans', 'indexMarketChart', chart)).toBe('size must be a whole number')
})
