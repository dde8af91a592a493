import { randomUUID } from 'node:crypto'
import type { Method } from '../call'
import { address } from '../shared/addresses'

/** Where a user may send files to, and the ticket for them. */
export const uploadToken: Method = ({ world, halfUser }) => {
  const uniqueId = `${halfUser.userId}-${randomUUID()}`
  world.tickets.add(uniqueId)
  const server = address('zfile', '/api/m/upload/V1_6/')
  return { uniqueId, server: `${server}one`, serverMult: `${server}many` }
}
