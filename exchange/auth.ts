import { constants, createHash, createHmac, privateDecrypt, timingSafeEqual } from 'node:crypto'
import type { Keys } from './keys'
import type { People } from './world/People'
import { Refused } from './world/Refused'
import type { User } from './world/users'

// A token says who signed in and where, with a proof that only the exchange can make. Nothing is stored, so a session
// outlives a restart. The proof covers the password, so another one ends it, but not on the device on which the user chose that;
// so does a sign-out on that device, which makes the device's next tokens count one higher.

export interface Session {
  user: User
  /** The mark of the device. */
  device: string
  /** The password was right, but another proof is still missing. */
  isHalf: boolean
}

const proofOf = (key: string, head: Buffer, seal: string) =>
  createHmac('sha256', key).update(head).update(seal).digest().subarray(0, 14)

export const markOf = (deviceId: string): string =>
  createHash('sha256').update(deviceId).digest().subarray(0, 4).toString('hex')

/** 32 letters. */
export function createToken(keys: Keys, { user, device, isHalf }: Session, people: People): string {
  const head = Buffer.alloc(10)
  head.writeUInt32BE(Number(user.userId) * 2 + Number(isHalf), 0)
  head.write(device, 4, 'hex')
  head.writeUInt16BE(people.signOuts(user, device), 8)
  return Buffer.concat([head, proofOf(keys.tokenKey, head, people.sealOf(user, device))]).toString('base64url')
}

/** Whose session a token is; nothing for one that has ended or was never given. */
export function readToken(keys: Keys, token: string, people: People): Session | undefined {
  const bytes = Buffer.from(token, 'base64url')
  if (bytes.length !== 24) return
  const [head, proof] = [bytes.subarray(0, 10), bytes.subarray(10)]
  const number = head.readUInt32BE(0)
  const user = people.get(String(number >> 1))
  const device = head.subarray(4, 8).toString('hex')
  if (!user || !timingSafeEqual(proof, proofOf(keys.tokenKey, head, people.sealOf(user, device)))) return
  if (head.readUInt16BE(8) < people.signOuts(user, device)) return
  return { user, device, isHalf: number % 2 === 1 }
}

const byKey = <T>(values: Record<string, T>) => Object.entries(values).sort(([a], [b]) => (a < b ? -1 : 1))
const md5 = (text: string) => createHash('md5').update(text).digest('hex')
const wrongSignature = () => new Refused('1001', 'The signature is wrong')

const encrypted =
  /^(cardId|msgCode|loginPwd|oldgCode|googleCode|safePwd|encrypt(Number|Email)|dynamicCode|(new|old)?[pP]assword|(old|new)SafePwd|safePassword)$/

/** Reads one text that a client has encrypted: it stands behind random bytes and a zero. */
export function decryptText({ privateKey }: Pick<Keys, 'privateKey'>, text: string, name = 'It'): string {
  try {
    const key = { key: privateKey, padding: constants.RSA_NO_PADDING }
    const block = privateDecrypt(key, Buffer.from(text, 'base64'))
    const end = block.indexOf(0, 2)
    if (block[1] === 2 && end > 9) return block.toString('utf8', end + 1)
  } catch {}
  throw new Refused('1001', `${name} is not encrypted`)
}

/** The parameters of a main-API call in plain text, if their signature is right. */
export function readSigned({ settings, privateKey }: Keys, { sign, ...values }: Record<string, string>) {
  const { appKey, appSecret } = settings
  const expected = md5(appSecret + md5(byKey(values).flat().join('')) + appKey)
  if (sign !== expected || values.appKey !== appKey) throw wrongSignature()
  const plain = byKey(values).map(([name, value]) => [
    name,
    value && encrypted.test(name) ? decryptText({ privateKey }, value, name) : value,
  ])
  return Object.fromEntries(plain) as Record<string, string>
}

const textOf = (value: unknown): string => (Array.isArray(value) ? `[${value.map(textOf).join(', ')}]` : String(value))

export interface ContractProof {
  token?: string
  timestamp?: string
  sign?: string
}

/** Refuses a contract call, or a log-in on the private socket, whose signature is wrong. */
export function checkContract(
  { settings }: Keys,
  { token = '', timestamp = '', sign }: ContractProof,
  about: string,
  params: Record<string, unknown> = {},
): void {
  const pairs = byKey(params).map(([name, value]) => `${name}=${textOf(value)}`)
  const message = timestamp + settings.signingSalt + token + about + pairs.join('&')
  const expected = createHmac('sha256', settings.signingKey).update(message).digest('base64')
  if (sign !== expected || !/^\d{4}-\d\d-\d\dT[\d:.]{12}Z$/.test(timestamp)) throw wrongSignature()
}
