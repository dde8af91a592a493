import { General } from 'qv_common/network/General'
import { expect, test, vi } from 'vitest'
import { signIn, testExchange } from '../forTests'

const hour = 3600_000
const ask = async (method: string, params: Record<string, string> = {}) =>
  (await General.doRequest('analysis', method, params, (data) => data as Record<string, { id: number }[]>)).data
const create = (warnPrice: string, more: Record<string, string> = {}) =>
  ask('setPriceWarns', { marketName: 'BTC/USDT', warnPrice, noticeType: '2', frequency: '0', ...more })

test('price alerts: what is refused, how they are sorted, and when they tell', async () => {
  const exchange = testExchange()
  exchange.world.clock.stop()
  await signIn(exchange)
  await expect(create('abc')).rejects.toThrow('abc is no number')
  for (const price of ['', '0']) await expect(create(price)).rejects.toThrow('Enter the price')
  await create('26000', { dir: '1' })
  await create('24000', { frequency: '2' })
  await create('1900', { marketName: 'ETH/USDT' })
  const all = async (params = {}) => ((await ask('getPriceWarnsPage', params)).data ?? []).map(({ id }) => id)
  expect(await all({ sortType: '2', sortDir: '0' })).toEqual([3, 2, 1])
  expect(await all({ sortType: '1', sortDir: '1' })).toEqual([3, 1, 2])

  const told = vi.spyOn(console, 'log')
  const messages = () => told.mock.calls.splice(0).filter(([text]) => String(text).startsWith('Tells')).length
  const { world } = exchange
  const btc = world.marketNamed('BTC/USDT')
  const heard = [25999, 26000, 26500, 23000, 22000].map((price) => {
    btc.set(price)
    world.follow(btc)
    return messages()
  })
  expect(heard).toEqual([0, 1, 0, 1, 0])
  world.clock.set(world.now() + hour)
  world.follow(btc)
  expect([messages(), await all()]).toEqual([1, [2, 3]])

  for (let more = 0; more < 9; more++) await create('30000')
  await expect(create('30000')).rejects.toThrow('10 alerts')
  await ask('delPriceWarns', { ids: '2' })
  expect((await ask('getPriceWarnsList', { marketName: 'BTC/USDT' })).array).toHaveLength(9)
  await signIn(exchange, 'new')
  expect(await all()).toEqual([])
})
