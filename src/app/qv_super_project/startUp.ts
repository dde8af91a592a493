import { device } from 'platform/device'
import { observed } from 'platform/PageState'

/** How far the start has come, and the route it shows. */
export const startUp = observed({
  route: device.startRoute,
  /** The first screen is drawn before the stored session is known. */
  sessionKnown: false,
  /** Ends when the user is past the client's lock. What a link opens would lie over it. */
  unlocked: Promise.resolve(),
})
