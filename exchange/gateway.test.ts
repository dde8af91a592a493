import { createServer, type IncomingMessage, request as plainRequest } from 'node:http'
import type { AddressInfo } from 'node:net'
import { expect, test } from 'vitest'
import { createGateway } from './gateway'

const listen = async (answer: Parameters<typeof createServer>[1]) => {
  const server = createServer(answer).listen(0, '127.0.0.1')
  await new Promise((ready) => server.once('listening', ready))
  return { server, port: (server.address() as AddressInfo).port }
}

test("calls reach the domain's hosts and addresses under the back end's name, and nobody else", async () => {
  const seen: IncomingMessage[] = []
  const exchange = await listen((request, response) => {
    seen.push(request)
    response.setHeader('set-cookie', 'a=b').end('"hello"')
  })
  const gateway = createGateway('example.org', ['127.0.0.1'], plainRequest as never)
  const own = await listen(gateway.answer)
  const ask = (host: string, headers = {}) =>
    fetch(`http://127.0.0.1:${own.port}/gateway/${host}/api?a=b%20c`, { headers: { cookie: 'secret', ...headers } })

  const reply = await ask(`127.0.0.1:${exchange.port}`, { 'x-forwarded-host': 'vip.example.org', sign: 'x' })
  expect([await reply.text(), reply.headers.get('set-cookie')]).toEqual(['"hello"', null])
  expect(reply.headers.get('content-security-policy')).toBe('sandbox')
  expect(seen[0]).toMatchObject({ url: '/api?a=b%20c', headers: { host: 'vip.example.org', sign: 'x' } })
  expect(seen[0]?.headers.cookie).toBeUndefined()

  for (const host of ['example.org.evil.com', 'evilexample.org', 'localhost', 'vip.example.org@evil.com', '%'])
    expect((await ask(host)).status, host).toBe(403)
  own.server.close()
  exchange.server.close()
})
