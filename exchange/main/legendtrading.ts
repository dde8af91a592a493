import { randomUUID } from 'node:crypto'
import type { Method } from '../call'
import { address } from '../shared/addresses'

/** What another maker's component needs to know that we sent the user. */
export const legendPageParams: Method = ({ world }) => ({
  timestamp: String(world.now()),
  signature: randomUUID(),
  APP_ID: 'qv',
  APP_UID: randomUUID().slice(0, 8),
  APP_URL: address('www'),
  APP_KEY: 'demo',
})
