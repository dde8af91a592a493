import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { fromLinks, QVFeatureModule } from './QVFeatureModule'
import { QVModuleService } from './QVModuleService'

const calls: unknown[][] = []
const record =
  (name: string) =>
  (...args: unknown[]) =>
    void calls.push([name, ...args])

class Shop extends QVFeatureModule {
  readonly moduleName = 'shop'
  override readonly interfaces = {
    buy: record('buy'),
    show: fromLinks(record('show'), 'item', 'colour'),
    fail: () => {
      throw new Error('sold out')
    },
  }
  override readonly pages = {
    Basket: async (params: object) => record('Basket')(params),
    Window: fromLinks(async (params: object) => record('Window')(params)),
  }
}
class Web extends QVFeatureModule {
  readonly moduleName = 'qv_common'
  override readonly interfaces = { gotoWebView: fromLinks(record('web'), 'url') }
}
class Chat extends QVFeatureModule {
  readonly moduleName = 'qv_parley'
  override readonly interfaces = { enterChatWithType: fromLinks(record('chat')) }
}

beforeAll(() => {
  for (const module of [new Shop(), new Web(), new Chat()]) void module.setup()
})
beforeEach(() => {
  calls.length = 0
  vi.spyOn(console, 'warn').mockImplementation(() => {})
})

test('a module is called by name, and says what is wrong with a call', async () => {
  QVModuleService.use<Shop>('shop')?.buy(1, 2)
  await QVModuleService.invoke('shop', 'navigateToPage', 'Basket', { id: 1 })
  expect(calls).toEqual([
    ['buy', 1, 2],
    ['Basket', { id: 1 }],
  ])
  expect(QVModuleService.use('nobody')).toBeUndefined()
  expect(QVModuleService.invoke('nobody', 'buy')).toBeUndefined()
  expect(() => QVModuleService.invoke('shop', 'toString')).toThrow(
    'QVModuleService.invoke Error.\n没有找到对应方法:shop.toString',
  )
  expect(() => QVModuleService.invoke('shop', 'fail')).toThrow(
    'QVModuleService.invoke Error.\n方法调用失败, 请检查参数格式是否正确\nError: sold out',
  )
})

test('a page that a module does not have shows so', async () => {
  vi.stubGlobal('history', { pushState() {}, back() {} })
  vi.stubGlobal('document', {})
  expect(QVModuleService.pushPage('nobody', 'Page')).toBeUndefined()
  expect(QVModuleService.pushPage('shop', 'Page')).toBeUndefined()
  await vi.waitFor(() => expect(QVNavigator.stack.map(({ options }) => options.name)).toEqual(['NotFound']))
})

test.each([
  ['flutter://shop/show?{"colour":"red","item":7}', ['show', 7, 'red']],
  ['flutter://shop/navigateToPage?{"pageName":"Window","pageParams":{"id":1}}', ['Window', { id: 1 }]],
  ['  https://www.example.org/help ', ['web', 'https://www.example.org/help']],
  [
    'native://hotchat?{"gid":"12"}',
    ['chat', { chatId: '12', chatType: '5', chatName: '', avatar: '', currencyAmount: '' }],
  ],
  // What anyone may have written reaches nothing that is not open to it.
  ['flutter://shop/buy?{"item":7}', undefined],
  ['flutter://shop/navigateToPage?{"pageName":"Basket"}', undefined],
  ['flutter://shop/navigateToPage?{"pageName":"constructor"}', undefined],
  ['flutter://shop/constructor?{}', undefined],
  ['flutter://shop', undefined],
  ['flutter://shop/show?[]', undefined],
  ['flutter://nobody/show', undefined],
])('the link %s', async (link, call) => {
  QVModuleService.invokeByUrl(link)
  await Promise.resolve()
  expect(calls).toEqual(call ? [call] : [])
})

test('a text that is no link is said to be none', () => {
  expect(() => QVModuleService.invokeByUrl('javascript:alert(1)')).toThrow('javascript:alert(1)')
})

test('each handler of an event is told once, until it leaves', () => {
  const handler = vi.fn()
  const add = () => QVModuleService.addObserverHandle('sale', handler, 'shop')
  add()
  add()
  QVModuleService.dispatchObserverEvent(5, 'sale', 'shop')
  expect(handler.mock.calls).toEqual([[5]])
  QVModuleService.removeObserverHandle('sale', handler, 'shop')
  QVModuleService.dispatchObserverEvent(6, 'sale', 'shop')
  expect(handler).toHaveBeenCalledTimes(1)
})
