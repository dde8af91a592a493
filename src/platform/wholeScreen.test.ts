import { expect, test, vi } from 'vitest'
import { testHost } from '../../host/forTests'
import { takeWholeScreen } from './wholeScreen'

test('the phone lies while the page is there, but not while the client is in the background', async () => {
  const document = Object.assign(new EventTarget(), { hidden: false })
  const { calls } = testHost()
  vi.stubGlobal('document', document)
  const end = takeWholeScreen()
  for (const hidden of [true, false]) {
    document.hidden = hidden
    document.dispatchEvent(new Event('visibilitychange'))
  }
  end()
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(calls).toHaveLength(4))
  expect(calls.map(([, , args]) => args)).toEqual([true, false, true, false].map((isWhole) => ({ isWhole })))
})
