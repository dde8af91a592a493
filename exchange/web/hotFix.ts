import { strToU8, zipSync } from 'fflate'
import { Hono } from 'hono'
import { createPublisher } from './publisher'

const publisher = createPublisher()
export const hotFixPublicKey = publisher.publicKey

const archive = zipSync({ 'lib_hotfix.so': new Uint8Array(8), 'hotfix-resource.zip': zipSync({}) })
const latestVersion = '1.0.1'
// For this version alone, so that an old build can't be passed off as a newer one.
const signature = publisher.sign(Buffer.concat([strToU8(`${latestVersion}\n`), archive]))

/** The hot-fix service. It offers `updateType` 1 silently, 2 with a question, 3 with force. Nothing is offered until one is set. */
export function hotFixService() {
  const state = { updateType: 0 }
  const http = new Hono()
  http.post('/gateway/:host/appbase/checkFeatureHotFix', async (c) => {
    const { featureVersion } = await c.req.parseBody()
    if (!state.updateType || featureVersion === latestVersion) return c.json({})
    const fileDownloadUrl = `https://${c.req.param('host')}/appbase/hotfix.zip`
    return c.json({
      datas: { updateType: state.updateType, latestVersion, fileDownloadUrl, fileName: 'hotfix.zip', signature },
    })
  })
  http.get('/gateway/:host/appbase/hotfix.zip', (c) => c.body(new Uint8Array(archive)))
  return { http, state }
}
