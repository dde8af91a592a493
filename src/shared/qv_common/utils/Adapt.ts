import { device } from 'platform/device'

/** A phone that lies on its side, as in style.css. */
const isLying = () => innerHeight <= 480 && innerWidth >= 1.5 * innerHeight

/** Lengths of the 375-wide design on this screen, for what is measured or drawn by hand. */
export const Adapt = {
  /** The same length as the `p-16` of a class. */
  px: (length: number): number =>
    (length * Math.min(isLying() ? innerHeight : innerWidth, device.isIOS ? 375 : 480)) / 375,
}
