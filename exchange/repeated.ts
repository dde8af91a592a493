import type { IncomingMessage } from 'node:http'
import { minute } from './world/Clock'

const known = new Set<string>()

/**
 * Tells whether a call has come before. Browsers send a call again by themselves when a connection that they had kept
 * breaks before the reply: an order would be placed twice. The client gives each call an id of its own.
 */
export function isRepeated({ headers, url }: IncomingMessage): boolean {
  // The second comes from clients that were opened before the release of December 2026: to be removed with the next one.
  const given = headers['x-call-id'] ?? headers['x-request-id']
  if (!given) return false
  // A redirected call goes on under its id.
  const id = `${given} ${url}`
  if (known.has(id)) return true
  known.add(id)
  setTimeout(() => known.delete(id), 5 * minute).unref()
  return false
}
