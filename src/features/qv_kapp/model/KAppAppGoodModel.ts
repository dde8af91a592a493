import { number, or, record, textOrEmpty, whole } from 'platform/read'

/** Something that a mini-app sells. */
export const KAppAppGoodModel = record({
  goodsId: or(whole, 0),
  appId: or(whole, 0),
  icon: textOrEmpty,
  name: textOrEmpty,
  code: textOrEmpty,
  /** How many the user has, and how many of them may be sold. */
  total: or(number, 0),
  available: or(number, 0),
  price: or(number, 0),
  unit: or(whole, 0),
  /** The coin of the price. */
  unitName: textOrEmpty,
})
export type KAppAppGoodModel = ReturnType<typeof KAppAppGoodModel>
