import { files } from 'platform/files'
import { settings } from 'platform/settings'
import { beforeEach, expect, test, vi } from 'vitest'
import { hotFixPublicKey, hotFixService } from '../../../exchange/web/hotFix'
import { testHost } from '../../../host/forTests'
import * as qv_files from '../../../host/qv_files'
import { QVHotFixManager } from './QVHotFixManager'

const service = hotFixService()
const copyToLibs = vi.fn()
let spoil = (offer: Record<string, unknown>): object => offer

/** The methods by which the host was told of an install. */
async function check(): Promise<string[]> {
  const host = testHost({ qv_files, qv_hotfix: { getFeatureHotfixVersion: () => '', copyToLibs } })
  await QVHotFixManager.checkHotFix()
  return host.calls.flatMap(([channel, method]) => (channel === 'qv_hotfix' ? [method] : [])).slice(1)
}

beforeEach(() => {
  Object.assign(settings, { hotFixService: 'https://fix.example.org', hotFixPublicKey })
  service.state.updateType = 1
  spoil = (offer) => offer
  copyToLibs.mockReturnValue(true)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.stubGlobal('fetch', async (path: string, init?: RequestInit) => {
    const reply = await service.http.request(path, init)
    return path.endsWith('.zip') ? reply : Response.json({ datas: spoil((await reply.json()).datas) })
  })
})

test('a signed package is handed to the host, which then records its version', async () => {
  expect(await check()).toEqual(['copyToLibs', 'copyToLibs', 'setFeatureHotfixVersion'])
})

test('nothing is installed that is not signed for its version, or under a version that leads to another folder', async () => {
  await files.save('/support/x', new Uint8Array([1]))
  spoil = (offer) => ({ ...offer, signature: btoa('x'.repeat(64)) })
  expect(await check()).toEqual([])
  spoil = (offer) => ({ ...offer, latestVersion: '1.0.2' })
  expect(await check()).toEqual([])
  spoil = (offer) => ({ ...offer, latestVersion: '/../../x' })
  expect(await check()).toEqual([])
  expect(await files.open('/support/x')).toBeDefined()
})

test('a version that the host did not take is not recorded', async () => {
  copyToLibs.mockReturnValueOnce(true).mockReturnValue(false)
  expect(await check()).toEqual(['copyToLibs', 'copyToLibs'])
})
