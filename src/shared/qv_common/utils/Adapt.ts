import { device } from 'platform/device'

/** A phone that lies on its side, as in style.css. */
const isLying = () => innerHeight <= 480 && innerWidth >= 1.5 * innerHeight

/** The size of the client's column, and lengths of the 375 × 812 design on it, for what is measured or drawn by hand. */
export const Adapt = {
  get screenWidth(): number {
    return isLying() ? innerWidth : Math.min(innerWidth, 480)
  },
  get screenHeight(): number {
    return innerHeight
  },
  /** The same length as the `p-16` of a class. */
  px: (length: number): number =>
    (length * Math.min(isLying() ? innerHeight : innerWidth, device.isIOS ? 375 : 480)) / 375,
  py: (length: number): number => (length * Adapt.screenHeight) / 812,
}
