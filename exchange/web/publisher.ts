import { generateKeyPairSync, sign } from 'node:crypto'

/**
 * Signs what clients run. Its key lasts as long as the server; they get the public half, in Base64, with their settings.
 */
export function createPublisher() {
  const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
  return {
    publicKey: publicKey.export({ type: 'spki', format: 'der' }).toString('base64'),
    sign: (bytes: Uint8Array): string =>
      sign('sha256', bytes, { key: privateKey, dsaEncoding: 'ieee-p1363' }).toString('base64'),
  }
}
