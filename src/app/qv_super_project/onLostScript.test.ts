import { takeAgain } from 'platform/network'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { expect, test, vi } from 'vitest'
import { onLostScript } from './onLostScript'

test('a lost script that Firefox never asks for again is asked about once, and at each tap that needs it', async () => {
  const ask = vi.spyOn(QVCommonHintDialog, 'ask').mockResolvedValue(false)
  const toast = vi.spyOn(CommonToast, 'show').mockReturnValue()
  const page = { querySelector: () => ({ getAttribute: () => '/assets/index.js' }) }
  const window = new EventTarget()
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
  const lose = async (isRepeated: boolean) => {
    const error = new TypeError('error loading dynamically imported module: close.js')
    if (isRepeated) takeAgain(error)
    await onLostScript(error)
    return [ask.mock.calls.length, toast.mock.calls.length]
  }

  expect([await lose(true), await lose(false)]).toEqual([
    [0, 0],
    [0, 1],
  ])
  vi.stubGlobal('fetch', async () => new Response(''))
  expect([await lose(true), await lose(true), await lose(false)]).toEqual([
    [1, 1],
    [1, 1],
    [1, 1],
  ])
  window.dispatchEvent(new Event('click'))
  expect([await lose(true), await lose(false)]).toEqual([
    [1, 1],
    [2, 1],
  ])
})
