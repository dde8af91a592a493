import { bytesToHex, concatBytes } from '@noble/hashes/utils.js'
import { JSEncrypt } from 'jsencrypt'
import { toBase64 } from 'platform/base64'

/** The remainder of a power. */
function power(base: bigint, exponent: number, modulus: bigint): bigint {
  let result = 1n
  for (const bit of exponent.toString(2)) result = (result * result * (bit === '1' ? base : 1n)) % modulus
  return result
}

/** Encrypts the UTF-8 bytes of a text with a public key. The library's own way breaks emoji. */
export function encrypt(publicKey: string, text: string): string {
  const key = new JSEncrypt()
  key.setPublicKey(publicKey)
  const { n, e } = key.getKey() as unknown as { n: { toString(radix: number): string }; e: number }
  const modulus = n.toString(16)
  const bytes = new TextEncoder().encode(text)
  const filling = modulus.length / 2 - 3 - bytes.length
  if (filling < 8) throw new Error('It is too long to be encrypted')
  const random = crypto.getRandomValues(new Uint8Array(filling)).map((byte) => byte || 1)
  const block = concatBytes(Uint8Array.of(2), random, Uint8Array.of(0), bytes)
  const encrypted = power(BigInt(`0x${bytesToHex(block)}`), e, BigInt(`0x${modulus}`))
  const pairs = encrypted.toString(16).padStart(modulus.length, '0').match(/../g) ?? []
  return toBase64(Uint8Array.from(pairs, (pair) => Number.parseInt(pair, 16)))
}
