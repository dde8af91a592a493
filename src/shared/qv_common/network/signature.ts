import { type Settings, settings } from 'platform/settings'
import { EncryptUtils } from './EncryptUtils'

/** By UTF-16 code units, so that capitals come first. */
export const sortedByKey = <T>(params: Record<string, T>): [string, T][] =>
  Object.entries(params).sort(([a], [b]) => (a < b ? -1 : 1))

/** As the exchange writes a value when it checks its signature: a list as "[1, 2]", a map as "{a: 1}". */
export function textOf(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(textOf).join(', ')}]`
  if (typeof value !== 'object' || !value) return String(value ?? '')
  return `{${Object.entries(value)
    .map(([name, inner]) => `${name}: ${textOf(inner)}`)
    .join(', ')}}`
}

/** The parameters that a signature covers: those that say something, by key. */
export const signedParams = (params: Record<string, unknown>): Record<string, unknown> =>
  Object.fromEntries(sortedByKey(params).filter(([, value]) => textOf(value) !== ''))

/** Headers that prove who calls. `about` is what is called: its path and method. */
export function contractSignature(
  token: string,
  about: string,
  params: Record<string, unknown> = {},
  { signingKey, signingSalt }: Pick<Settings, 'signingKey' | 'signingSalt'> = settings,
) {
  const timestamp = new Date().toISOString()
  const pairs = Object.entries(params).map(([name, value]) => `${name}=${textOf(value)}`)
  const message = timestamp + signingSalt + token + about + pairs.join('&')
  return { timestamp, sign: EncryptUtils.sha256Base64(signingKey, message) }
}
