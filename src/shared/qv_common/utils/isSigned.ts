import { fromBase64 } from 'platform/base64'

/** Whether the publisher has signed these bytes: ECDSA over P-256 with SHA-256; key (SPKI) and signature in Base64. */
export async function isSigned(bytes: BufferSource, signature: string, publicKey: string): Promise<boolean> {
  const scheme = { name: 'ECDSA', namedCurve: 'P-256', hash: 'SHA-256' }
  const key = await crypto.subtle.importKey('spki', fromBase64(publicKey), scheme, false, ['verify'])
  return crypto.subtle.verify(scheme, key, fromBase64(signature), bytes)
}
