import { type Read, record } from 'platform/read'

const written: Read<string> = (value) => (value === undefined || value === null ? '' : String(value))

/** A medal that a user can wear: a frame around their picture. */
export const MedalModel = record({
  chineseName: written,
  englishName: written,
  /** The frame. */
  avatarBoxUrl: written,
  medalUrl: written,
  /** The number by which conversations and contacts name it. */
  userTypeIndex: written,
  chineseRemark: written,
  englishRemark: written,
})
export type MedalModel = ReturnType<typeof MedalModel>
