import { generateKeyPairSync, sign } from 'node:crypto'
import { zipSync } from 'fflate'
import { Hono } from 'hono'

// The hot-fix service. Its publisher's key lasts as long as the server; the client gets the public half with its settings.
const { publicKey, privateKey } = generateKeyPairSync('ec', { namedCurve: 'P-256' })
export const hotFixPublicKey = publicKey.export({ type: 'spki', format: 'der' }).toString('base64')

const archive = zipSync({ 'lib_hotfix.so': new Uint8Array(8), 'hotfix-resource.zip': zipSync({}) })
const signature = sign('sha256', archive, { key: privateKey, dsaEncoding: 'ieee-p1363' }).toString('base64')

/** Offers `updateType` 1 silently, 2 with a question, 3 with force. Nothing is offered until one is set. */
export function hotFixService() {
  const state = { updateType: 0 }
  const http = new Hono()
  http.post('/gateway/:host/appbase/checkFeatureHotFix', async (c) => {
    const { featureVersion } = await c.req.parseBody()
    const latestVersion = '1.0.1'
    if (!state.updateType || featureVersion === latestVersion) return c.json({})
    const fileDownloadUrl = `https://${c.req.param('host')}/appbase/hotfix.zip`
    return c.json({
      datas: { updateType: state.updateType, latestVersion, fileDownloadUrl, fileName: 'hotfix.zip', signature },
    })
  })
  http.get('/gateway/:host/appbase/hotfix.zip', (c) => c.body(new Uint8Array(archive)))
  return { http, state }
}
