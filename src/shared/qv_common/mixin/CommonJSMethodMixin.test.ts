import { expect, test } from 'vitest'
import { readSigned } from '../../../../exchange/auth'
import { signIn, testExchange } from '../../../../exchange/forTests'
import { commonJSMethods } from './CommonJSMethodMixin'

test('a page gets its own parameters back as it gave them, signed for the user who is here', async () => {
  const exchange = testExchange()
  await signIn(exchange)
  const paramJSON = { ids: [1, '2'], size: 20, filter: { open: true }, name: 'a b' }
  const answer = await commonJSMethods.doRequest?.({ url: '/list', paramJSON, limit: 5 })
  const { newUrl, ...signed } = JSON.parse(String(answer))
  expect(signed).toMatchObject({ ...paramJSON, limit: 5, userId: '10001', osType: '2' })

  const [address, query = ''] = newUrl.split('?')
  const sent = Object.fromEntries(query.split('&').map((pair: string) => pair.split('=')))
  expect(address).toBe('/list')
  expect(readSigned(exchange.keys, sent)).toMatchObject({ ids: '[1, 2]', size: '20', filter: '{open: true}' })
})
