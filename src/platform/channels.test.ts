import { expect, test, vi } from 'vitest'
import { testHost } from '../../host/forTests'
import { answerTexts, channel, holdCalls, listenToHost, type NativeHost } from './channels'

test('client and host call one another, and a failure arrives as one', async () => {
  const host = testHost({
    qv_test: {
      double: ({ bytes }: { bytes: Uint8Array }) => bytes.map((byte) => byte * 2),
      refuse: () => {
        throw new Error('no such picture')
      },
    },
  })
  const test = channel('qv_test')
  expect(await test.invoke('double', { bytes: new Uint8Array([1, 200]) })).toEqual(new Uint8Array([2, 144]))
  await expect(test.invoke('refuse')).rejects.toThrow('no such picture')

  const end = test.handle('greet', async ({ name }) => `Hello ${name}`)
  expect(await host.call('qv_test', 'greet', { name: 'host' })).toBe('Hello host')
  end()
  expect(await host.call('qv_test', 'greet')).toBeUndefined()
  answerTexts('reload', (route) => `at ${route}`)
  expect(await host.call('reload', '', '/')).toBe('at /')
})

test('a host may write null for what a message leaves out', async () => {
  const heard = vi.fn()
  const host: NativeHost = {
    onmessage: null,
    postMessage(text) {
      const { id } = JSON.parse(text)
      host.onmessage?.({ data: JSON.stringify({ id: null, channel: 'qv_events', event: 'news' }) })
      host.onmessage?.({ data: JSON.stringify({ id, result: 'answer', error: null }) })
    },
  }
  vi.stubGlobal('qvHost', host)
  const end = listenToHost('qv_events', heard)
  expect(await channel('qv_test').invoke('ask')).toBe('answer')
  expect(heard).toHaveBeenCalledWith('news')
  end()
})

test('what the host asks before there is a handler waits for it, and nothing else does', async () => {
  const host = testHost()
  await channel('qv_test').invoke('begin')
  const end = holdCalls()
  const early = host.call('qv_test', 'share')
  const unknown = host.call('qv_test', 'unknown')
  channel('qv_test').handle('know', () => 'known')
  expect(await host.call('qv_test', 'know')).toBe('known')
  channel('qv_test').handle('share', () => 'shared')
  end()
  expect([await early, await unknown]).toEqual(['shared', undefined])
})

test('events reach those who listen', async () => {
  const host = testHost()
  const heard = vi.fn()
  const end = listenToHost('qv_events', heard)
  await vi.waitFor(() => expect(host.calls).toEqual([['qv_events', 'listen', {}]]))
  host.event('qv_events', { unread: 3 })
  end()
  host.event('qv_events', { unread: 4 })
  expect(heard.mock.calls).toEqual([[{ unread: 3 }]])
})
