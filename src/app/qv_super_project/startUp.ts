import { when } from 'mobx'
import { device } from 'platform/device'
import { observed } from 'platform/PageState'

/** How far the start has come, and the route it shows. */
export const startUp = observed({
  route: device.startRoute,
  /** The first screen is drawn before the stored session is known. */
  sessionKnown: false,
  /** The short opening on iOS is shown. */
  opening: device.isIOS && device.startRoute === '/',
  /** The lock stands before the client, or may have to. */
  locked: true,
})

/** Ends when the user is past the opening and the lock. */
export const unlocked = (): Promise<void> => when(() => !startUp.opening && !startUp.locked)
