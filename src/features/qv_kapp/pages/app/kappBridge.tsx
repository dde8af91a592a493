import { fromBase64 } from 'platform/base64'
import { or, text, textOrEmpty } from 'platform/read'
import { commonJSMethods } from 'qv_common/mixin/CommonJSMethodMixin'
import { EncryptUtils } from 'qv_common/network/EncryptUtils'
import { General } from 'qv_common/network/General'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { type BridgeRules, jsMethod } from 'qv_common/webview/scriptBridge'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'

const { doRequest, getQVUserInfo, moduleJump, getApiInfo } = commonJSMethods

async function getKAppToken(appId: number): Promise<string> {
  const token = await General.ask('vip', 'generateKappToken', { appId: String(appId) }, (datas) => ({ datas }))
  return JSON.stringify({ isSuccess: token !== undefined, ...token })
}

/** Shows a picture that comes as Base64, perhaps within a data URL, with the ways to pass it on. */
function shareWithImage(image?: string): void {
  if (image === undefined) return
  const data = image.replace(/data:image\/\S*?;base64,/, '')
  // Fails where it is none.
  fromBase64(data)
  CommonShareDialog.show(<img src={`data:image/png;base64,${data}`} alt="" className="w-full" />)
}

/** All that a mini-app may ask of the client. Only its own pages, which stand on the given origin, are answered. */
export const kappBridge = (appId: number, ownOrigin: string): BridgeRules => ({
  methods: {
    doRequest,
    getQVUserInfo,
    moduleJump,
    getApiInfo,
    getEncryptPwd: jsMethod({ unencryptedPwd: textOrEmpty }, ({ unencryptedPwd }) =>
      EncryptUtils.encrypt(unencryptedPwd),
    ),
    getServerDomain: jsMethod({}, () => JSON.stringify({ result: WorldIpTool.getDomain() })),
    getKAppToken: jsMethod({}, () => getKAppToken(appId)),
    shareWithImage: jsMethod({ imageBase64: or(text, undefined) }, ({ imageBase64 }) => shareWithImage(imageBase64)),
  },
  trusts: (origin) => origin === ownOrigin,
})
