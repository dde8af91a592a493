import { spawn } from 'node:child_process'
import { once } from 'node:events'
import { mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { get } from 'node:http'
import { connect } from 'node:net'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import { fileURLToPath } from 'node:url'
import { expect, onTestFinished, test } from 'vitest'
import { WebSocket } from 'ws'
import { keysOf } from './keys'

const path = (file: string) => fileURLToPath(new URL(file, import.meta.url))

const secrets = { appKey: 'a', appSecret: 'b', publicKey: 'c', signingKey: 'd', signingSalt: 'e' }

/** A server beside a real exchange, in a folder of its own. */
async function start(domain: string) {
  const cwd = mkdtempSync(join(tmpdir(), 'exchange-'))
  const file = join(cwd, `.keys.${domain}.json`)
  writeFileSync(file, JSON.stringify({ settings: secrets }))
  // As after a crash in the middle.
  writeFileSync(join(cwd, `.keys.${domain}.hosts.json`), '["half.')
  const own = { PORT: '0', DIST: cwd, DOMAIN: domain, HOST: 'client.test', TSX_TSCONFIG_PATH: path('../tsconfig.json') }
  const server = spawn(process.execPath, ['--import', import.meta.resolve('tsx'), path('./main.ts')], {
    cwd,
    env: { ...process.env, ...own },
  })
  onTestFinished(async () => {
    server.kill()
    if (server.exitCode === null) await once(server, 'exit')
    rmSync(cwd, { recursive: true })
  })
  const [hello] = await once(server.stdout, 'data')
  const { settings } = JSON.parse(readFileSync(file, 'utf8'))
  return { settings, port: Number(/:(\d+)/.exec(String(hello))?.[1]) }
}

test('a real exchange needs its settings: what is missing is named', () => {
  expect(() => keysOf('exchange.test')).toThrow(
    /\.keys\.exchange\.test\.json .* appKey, appSecret, publicKey, signingKey/,
  )
  expect(() => keysOf('https://exchange.test')).toThrow('bare domain')
})

test('beside a real exchange nobody plays chats, and a connection that breaks ends nothing', async () => {
  const { port, settings } = await start('exchange.test')
  expect(settings).toEqual({ ...secrets, fieldKey: expect.stringMatching(/^.{32}$/) })

  const socket = connect(port, '127.0.0.1')
  socket.write('GET /host/events/1 HTTP/1.1\r\nHost: x\r\nConnection: Upgrade\r\nUpgrade: websocket\r\n\r\n', () =>
    socket.resetAndDestroy(),
  )
  await once(socket, 'close')
  const events = new WebSocket(`ws://localhost:${port}/host/events/10001`)
  expect(String(await once(events, 'error'))).toContain('403')
  const say = await fetch(`http://localhost:${port}/host/call/say`, { method: 'POST', body: '{}' })
  expect(say.status).toBe(403)

  // Others come through a proxy on this machine, which keeps the name.
  const status = async (host: string) => {
    const [reply] = await once(get({ port, host: '127.0.0.1', path: '/host/settings', headers: { host } }), 'response')
    return reply.resume().statusCode
  }
  expect([await status('client.test'), await status('evil.test')]).toEqual([200, 403])
}, 60_000)
