import { vi } from 'vitest'
import { createHost, type Methods } from './host'

/** A native host of the test's own. It answers with the given methods, and every other call with nothing. */
export function testHost(channels: Record<string, Methods> = {}) {
  const calls: [channel: string, method: string, args: unknown][] = []
  const host = createHost((channel, method, args) => {
    calls.push([channel, method, args])
    return channels[channel]?.[method]?.(args)
  })
  vi.stubGlobal('qvHost', host.port)
  return { ...host, calls }
}
