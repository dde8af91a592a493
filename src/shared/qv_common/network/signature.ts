import { settings } from 'platform/settings'
import { EncryptUtils } from './EncryptUtils'
import { sortedByKey } from './NetworkTool'

/** As the contract back ends write a value when they check its signature: a list as "[1, 2]". */
const textOf = (value: unknown): string =>
  Array.isArray(value) ? `[${value.map(textOf).join(', ')}]` : String(value ?? '')

/** The parameters that a signature covers: those that say something, by key. */
export const signedParams = (params: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(sortedByKey(params).filter(([, value]) => textOf(value) !== ''))

/** Headers that prove who calls. `about` is what is called: its path and method. */
export function contractSignature(token: string, about: string, params: Record<string, unknown> = {}) {
  const timestamp = new Date().toISOString()
  const pairs = Object.entries(params).map(([name, value]) => `${name}=${textOf(value)}`)
  const message = timestamp + settings.signingSalt + token + about + pairs.join('&')
  return { timestamp, sign: EncryptUtils.sha256Base64(settings.signingKey, message) }
}
