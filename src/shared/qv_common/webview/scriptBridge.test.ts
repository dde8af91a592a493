import { or, text } from 'platform/read'
import { afterEach, expect, test, vi } from 'vitest'
import { answerFrame, jsMethod } from './scriptBridge'

const window = new EventTarget()
const frame = {} as Window
const methods = {
  greet: jsMethod({ name: or(text, 'nobody') }, ({ name }) => `it's "${name}"`),
  jump: jsMethod({}, () => undefined),
}

/** What the page hears, or nothing. */
function ask(message: unknown, { source = frame, origin = 'https://www.example.org' } = {}): Promise<unknown> {
  return new Promise((resolve) => {
    const reply = { postMessage: resolve }
    const event = Object.assign(new Event('message'), { source, origin, data: { QVAPP: message }, ports: [reply] })
    window.dispatchEvent(event)
    setTimeout(resolve, 20)
  })
}
vi.stubGlobal('addEventListener', window.addEventListener.bind(window))
vi.stubGlobal('removeEventListener', window.removeEventListener.bind(window))
const end = answerFrame(() => frame, { methods, trusts: (origin) => origin === 'https://www.example.org' })
afterEach(() => vi.restoreAllMocks())

test('a trusted page is answered', async () => {
  expect(await ask('{"method":"greet","params":{"name":"Lý"},"callback":"hear"}')).toBe(`it's "Lý"`)
  expect(await ask('{"method":"jump","params":{},"callback":"hear"}')).toBe('null')
})

test('nobody else is, and a call that does not fit gets no answer', async () => {
  const failures = vi.spyOn(console, 'error').mockImplementation(() => {})
  const greet = '{"method":"greet"}'
  expect(await ask(greet, { origin: 'https://www.example.org.evil.com' })).toBeUndefined()
  expect(await ask(greet, { source: {} as Window })).toBeUndefined()
  expect(failures).not.toHaveBeenCalled()
  for (const wrong of [
    'no json',
    '[]',
    '{"method":"toString"}',
    '{"method":"jump","params":{"url":""}}',
    '{"method":"greet","params":{"name":1}}',
  ])
    expect(await ask(wrong), wrong).toBeUndefined()
  expect(failures).toHaveBeenCalledTimes(5)
  end()
  expect(await ask(greet)).toBeUndefined()
})
