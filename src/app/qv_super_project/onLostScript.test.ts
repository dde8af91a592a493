import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { expect, test, vi } from 'vitest'
import { onLostScript } from './onLostScript'

test('a lost script that Firefox never asks for again is asked about once, and at each tap that needs it', async () => {
  const ask = vi.spyOn(QVCommonHintDialog, 'ask').mockResolvedValue(false)
  const toast = vi.spyOn(CommonToast, 'show').mockReturnValue()
  const window = new EventTarget()
  const page = { querySelector: () => ({ getAttribute: () => '/assets/index.js' }) }
  vi.stubGlobal('addEventListener', window.addEventListener.bind(window))
  vi.stubGlobal('document', page)
  vi.stubGlobal('location', { href: '/' })
  vi.stubGlobal(
    'DOMParser',
    class {
      parseFromString = () => page
    },
  )
  vi.stubGlobal('fetch', () => Promise.reject(new TypeError('NetworkError')))
  const lose = async (file: string) => {
    await onLostScript(new TypeError(`error loading dynamically imported module: ${file}`))
    return [ask.mock.calls.length, toast.mock.calls.length]
  }

  expect(await lose('close.js')).toEqual([0, 1])
  vi.stubGlobal('fetch', async () => new Response(''))
  expect(await lose('close.js')).toEqual([1, 1])
  expect(await lose('close.js')).toEqual([1, 1])
  window.dispatchEvent(new Event('click'))
  expect(await lose('close.js')).toEqual([2, 1])
  expect(await lose('close.js')).toEqual([2, 1])
  expect(await lose('chart.js')).toEqual([3, 1])
})
