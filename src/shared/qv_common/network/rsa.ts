import { bytesToHex, concatBytes, hexToBytes } from '@noble/hashes/utils.js'
import { fromBase64, toBase64 } from 'platform/base64'

/** The remainder of a power. */
function power(base: bigint, exponent: bigint, modulus: bigint): bigint {
  let result = 1n
  for (const bit of exponent.toString(2)) result = (result * result * (bit === '1' ? base : 1n)) % modulus
  return result
}

const numberOf = (bytes: Uint8Array) => BigInt(`0x${bytesToHex(bytes)}`)

/** The numbers of a key in DER. Each part of it is a kind, a length and its content, which may be parts again. */
function numbersIn(der: Uint8Array): bigint[] {
  if (!der.length) return []
  const [kind, short = 0] = der
  // A length above 127 follows in as many bytes as are told in its place.
  const from = short < 128 ? 2 : short - 126
  const end = from + (short < 128 ? short : Number(numberOf(der.subarray(2, from))))
  const content = der.subarray(from, end)
  const rest = numbersIn(der.subarray(end))
  if (kind === 0x02) return [numberOf(content), ...rest]
  if (kind === 0x30) return [...numbersIn(content), ...rest]
  // Bits begin with the number of those that don't count.
  return kind === 0x03 ? [...numbersIn(content.subarray(1)), ...rest] : rest
}

/** Encrypts the UTF-8 bytes of a text with a public key. Browsers have no way of their own on a page without https. */
export function encrypt(publicKey: string, text: string): string {
  const [modulus = 0n, exponent = 0n] = numbersIn(fromBase64(publicKey.replace(/-----.*?-----/g, '')))
  const size = modulus.toString(16).length / 2
  const bytes = new TextEncoder().encode(text)
  const filling = size - 3 - bytes.length
  if (filling < 8) throw new Error('It is too long to be encrypted')
  const random = crypto.getRandomValues(new Uint8Array(filling)).map((byte) => byte || 1)
  const block = concatBytes(Uint8Array.of(2), random, Uint8Array.of(0), bytes)
  const encrypted = power(numberOf(block), exponent, modulus)
  return toBase64(hexToBytes(encrypted.toString(16).padStart(size * 2, '0')))
}
