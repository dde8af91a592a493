import { randomUUID } from 'node:crypto'
import type { Method } from '../call'

/** Where a user may send files to, and the ticket for them. */
export const uploadToken: Method = ({ world, halfUser }) => {
  const uniqueId = randomUUID()
  world.uploads.set(uniqueId, halfUser.userId)
  const server = 'https://zfile.example.org/api/m/upload/V1_6/'
  return { uniqueId, server: `${server}one`, serverMult: `${server}many` }
}
