import { createHash, createHmac, timingSafeEqual } from 'node:crypto'
import { JSEncrypt } from 'jsencrypt'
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

/** Reads one text that a client has encrypted. */
export function decryptText({ privateKey }: Keys, text: string): string {
  const key = new JSEncrypt()
  key.setPrivateKey(privateKey)
  const plain = key.decrypt(text)
  if (typeof plain !== 'string') throw new Refused('1001', 'It is not encrypted')
  return plain
}

/** The parameters of a main-API call in plain text, if their signature is right. */
export function readSigned({ settings, privateKey }: Keys, { sign, ...values }: Record<string, string>) {
  const { appKey, appSecret } = settings
  const expected = md5(appSecret + md5(byKey(values).flat().join('')) + appKey)
  if (sign !== expected || values.appKey !== appKey) throw wrongSignature()
  const key = new JSEncrypt()
  key.setPrivateKey(privateKey)
  const plain = byKey(values).map(([name, value]) => {
    const text = value && encrypted.test(name) ? key.decrypt(value) : value
    if (text === false || text === null) throw new Refused('1001', `${name} is not encrypted`)
    return [name, text] as const
  })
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
