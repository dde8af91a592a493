import { device } from 'platform/device'

/** The size of the client's column, and lengths of the 375 × 812 design on it, for what is measured or drawn by hand. */
export const Adapt = {
  get screenWidth(): number {
    return Math.min(innerWidth, 480)
  },
  get screenHeight(): number {
    return innerHeight
  },
  /** The same length as the `p-16` of a class. */
  px: (length: number): number => (length * (device.isIOS ? Math.min(375, innerWidth) : Adapt.screenWidth)) / 375,
  py: (length: number): number => (length * Adapt.screenHeight) / 812,
}
