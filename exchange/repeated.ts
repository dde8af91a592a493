import type { IncomingMessage } from 'node:http'
import { minute } from './world/Clock'

const known = new Set<string>()

/**
 * Tells whether a call has come before. Browsers send a call again by themselves when a connection that they had kept
 * breaks before the reply: an order would be placed twice. The client gives each call an id of its own.
 */
export function isRepeated({ headers, url }: IncomingMessage): boolean {
  if (!headers['x-call-id']) return false
  // A redirected call goes on under its id.
  const id = `${headers['x-call-id']} ${url}`
  if (known.has(id)) return true
  known.add(id)
  setTimeout(() => known.delete(id), 5 * minute).unref()
  return false
}
