import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { beforeEach, expect, test, vi } from 'vitest'
import { signIn, testExchange, testPages } from '../../../../exchange/forTests'
import { QVFinance } from '../QVFinance'

let answer: ReturnType<typeof testPages>
beforeEach(async () => {
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  answer = testPages()
  await signIn(testExchange())
})

test.each(['spotSearch', 'crossSearch', 'isolatedSearch'] as const)(
  '%s ends with nothing, or with all',
  async (name) => {
    const { pages } = new QVFinance()
    const left = pages[name]({})
    await answer('FinanceCoinSearch')
    expect(await left).toBeUndefined()
    const all = pages[name]({ isOrderSearch: true })
    await answer('FinanceCoinSearch', '')
    expect(Object.values((await all) as object).filter(Boolean)).toEqual([])
    expect(QVNavigator.stack).toHaveLength(1)
  },
)
