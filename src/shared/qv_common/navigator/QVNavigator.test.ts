import { Route } from 'platform/Route'
import { wait } from 'platform/timer'
import { beforeEach, expect, test, vi } from 'vitest'
import { overlay } from '../widgets/overlay'
import { pushPage, QVNavigator, showQVEDialog } from './QVNavigator'

const names = () => QVNavigator.stack.map(({ options }) => options.name).join(' ')

beforeEach(() => {
  vi.stubGlobal('document', { activeElement: null })
  vi.stubGlobal('history', { pushState() {}, back() {} })
  vi.stubGlobal('HTMLElement', class {})
  QVNavigator.routes = []
  void QVNavigator.push(new Route('', { name: 'Home' }))
})

test('a page comes before its code, and a double tap opens it once', () => {
  const never = () => new Promise<string>(() => {})
  void pushPage('Assets', never)
  void pushPage('Assets', never)
  expect(names()).toBe('Home Assets')
})

test('a sheet that is slow to come shows the busy sign until it is there', async () => {
  vi.useFakeTimers()
  void showQVEDialog('Slow', () => wait(500).then(() => ''))
  await vi.advanceTimersByTimeAsync(299)
  expect(overlay.isBusy).toBe(false)
  await vi.advanceTimersByTimeAsync(1)
  expect(overlay.isBusy).toBe(true)
  await vi.advanceTimersByTimeAsync(200)
  expect([overlay.isBusy, names()]).toEqual([false, 'Home Slow'])
  vi.useRealTimers()
})

test('a dialog whose code comes late opens once, and not over what the user has gone on to', async () => {
  const open = async (meanwhile: () => void) => {
    let load = (_: string) => {}
    const code = new Promise<string>((resolve) => (load = resolve))
    for (const _ of ['a tap', 'another']) void showQVEDialog('Picker', () => code)
    meanwhile()
    load('')
    await new Promise((resolve) => setTimeout(resolve))
    return names()
  }
  expect(await open(() => {})).toBe('Home Picker')
  QVNavigator.pop()
  expect(await open(() => void pushPage('Assets', () => ''))).toBe('Home Assets')
})
