import { expect, test, vi } from 'vitest'
import { frameAddress, hostOfOrigin, sandboxFor } from './webFrame'

test('on localhost the web hosts of reserved names are played, each on an origin of its own', () => {
  vi.stubGlobal('location', new URL('http://localhost:8080/'))
  expect(frameAddress('https://www.example.org/help?a=é b')).toBe(
    'http://www.example.org.localhost:8080/help?a=%C3%A9%20b',
  )
  expect(hostOfOrigin('http://www.example.org.localhost:8080')).toBe('www.example.org')
  expect(frameAddress('https://banxa.com/buy')).toBe('https://banxa.com/buy')
})

test('only a web page is shown, and only a safe origin proves a host', () => {
  vi.stubGlobal('location', new URL('https://app.qv.com/'))
  for (const url of ['javascript:alert(1)', 'data:text/html,hi', 'file:///etc/passwd', 'www.qv.com'])
    expect(frameAddress(url), url).toBeUndefined()
  expect(hostOfOrigin('https://www.qv.com')).toBe('www.qv.com')
  for (const origin of ['http://www.qv.com', 'http://www.example.org.localhost', 'null'])
    expect(hostOfOrigin(origin), origin).toBeUndefined()
  expect(sandboxFor('https://app.qv.com/gateway/x')).not.toContain('allow-same-origin')
})
