import { beforeEach, expect, test, vi } from 'vitest'
import { Navigator } from './Navigator'
import { Route, type RouteOptions } from './Route'

let navigator: Navigator
const open = (name: string, options: Partial<RouteOptions> = {}) => {
  const route = new Route<string>(name, { name, ...options })
  void navigator.push(route)
  return route
}
const names = () => navigator.stack.map((route) => route.options.name).join(' ')

beforeEach(() => {
  vi.stubGlobal('document', { activeElement: null, querySelectorAll: () => [] })
  vi.stubGlobal('history', { pushState() {}, back() {} })
  vi.stubGlobal('HTMLElement', class {})
  navigator = new Navigator()
  open('Home')
  open('Login', { pageId: 'login' })
  open('Code')
  open('Hint', { barrier: 'black' })
})

test.each([
  [{ pageId: 'login' }, 'Home Login'],
  [{ pageId: 'login', isPrepage: true }, 'Home'],
  [{ pageType: 'Code' }, 'Home Login Code'],
  [{ pageId: 'unknown' }, 'Home'],
  [{ pageType: 'Home', isPrepage: true }, 'Home'],
])('popToPage %o leaves %s', (page, left) => {
  navigator.popToPage(page)
  expect(names()).toBe(left)
})

test('beneath a page that holds others open and close; of two such pages the later is on top', () => {
  const first = open('Lock', { holds: true, staysOnBack: true })
  open('Help')
  const second = open('Update', { holds: true, barrier: 'black' })
  second.settle(true)
  open('News')
  expect(names()).toBe('Home Login Code Hint Help News Lock Update')
  navigator.onHistoryBack()
  expect(second.leaving).toBe(true)
  navigator.onHistoryBack()
  navigator.popToPage({ pageType: 'Lock' })
  navigator.pop()
  expect(names()).toBe('Home Lock')
  navigator.close(first)
  expect(names()).toBe('Home')
})

test('back closes no dialog that still comes, since nobody has read it', () => {
  const pressed = { key: 'Escape' } as KeyboardEvent
  navigator.onHistoryBack()
  navigator.onKeyDown(pressed)
  expect(names()).toBe('Home Login Code Hint')
  navigator.stack.at(-1)?.settle(true)
  navigator.onKeyDown(pressed)
  expect(names()).toBe('Home Login Code')
})

test('several pages are popped with one result, and never the first', async () => {
  const code = navigator.stack[2]
  navigator.popMultistage(2, 'done')
  expect(names()).toBe('Home Login')
  expect(await code?.popped).toBe('done')
  navigator.popMultistage(5)
  expect(names()).toBe('Home')
})

test('who waits for the closing animation hears of the result only when the dialog is gone', async () => {
  const hint = open('Question', { barrier: 'black' })
  let finish = () => {}
  hint.leave = (gone) => {
    finish = gone
  }
  const closed = vi.fn()
  void hint.closed.then(closed)
  navigator.close(hint, 'yes')
  expect(await hint.popped).toBe('yes')
  expect(closed).not.toHaveBeenCalled()
  finish()
  await hint.closed
  expect(closed).toHaveBeenCalledWith('yes')
})
