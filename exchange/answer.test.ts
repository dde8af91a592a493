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
