import { hmac } from '@noble/hashes/hmac.js'
import { md5 } from '@noble/hashes/legacy.js'
import { sha256 } from '@noble/hashes/sha2.js'
import { bytesToHex, concatBytes } from '@noble/hashes/utils.js'
import { fromBase64, toBase64 } from 'platform/base64'
import { loadSettings, settings } from 'platform/settings'

const utf8 = (text: string) => new TextEncoder().encode(text)

/** Fills up to whole blocks; each added byte tells how many there are. */
function pad(bytes: Uint8Array): Uint8Array {
  const added = 16 - (bytes.length % 16)
  const padded = new Uint8Array(bytes.length + added).fill(added)
  padded.set(bytes)
  return padded
}

function unpad(bytes: Uint8Array): Uint8Array {
  const added = bytes.at(-1) ?? 0
  const isPadded = added > 0 && added <= 16 && bytes.slice(-added).every((byte) => byte === added)
  if (!isPadded) throw new Error('It is not encrypted with this key')
  return bytes.slice(0, -added)
}

async function cipher(iv: Uint8Array) {
  const [{ ctr }] = await Promise.all([import('@noble/ciphers/aes.js'), loadSettings()])
  return ctr(utf8(settings.fieldKey), iv)
}

export const EncryptUtils = {
  /** For the exchange, which alone can read it. Takes up to 117 bytes. */
  async encrypt(text: string): Promise<string> {
    await loadSettings()
    const { encrypt } = await import('./rsa')
    return encrypt(settings.publicKey, text)
  },

  generateMd5: (text: string): string => bytesToHex(md5(utf8(text))),

  sha256Base64: (key: string, message: string): string => toBase64(hmac(sha256, utf8(key), utf8(message))),

  /** For what is kept on this device. */
  async encryptField(text: string): Promise<string> {
    const iv = crypto.getRandomValues(new Uint8Array(16))
    return toBase64(concatBytes(iv, (await cipher(iv)).encrypt(pad(utf8(text)))))
  },

  async decryptField(text: string): Promise<string> {
    const bytes = fromBase64(text)
    const plain = unpad((await cipher(bytes.slice(0, 16))).decrypt(bytes.slice(16)))
    return new TextDecoder('utf-8', { fatal: true }).decode(plain)
  },
}
