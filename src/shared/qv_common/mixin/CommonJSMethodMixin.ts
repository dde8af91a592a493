import { or, textOrEmpty } from 'platform/read'
import { loadSettings } from 'platform/settings'
import { frameAddress, hostOfOrigin, parseAddress } from 'platform/webFrame'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { withSession } from '../network/General'
import { NetworkTool } from '../network/NetworkTool'
import { textOf } from '../network/signature'
import { WorldIpTool } from '../network/WorldIpTool'
import { type BridgeRules, type JSMethods, jsMethod } from '../webview/scriptBridge'

type Params = Record<string, unknown>

const map = (value: unknown): Params => {
  if (typeof value === 'object' && value && !Array.isArray(value)) return value as Params
  throw new TypeError('It is no map')
}
const anything = (value: unknown) => value

/** Signs the parameters of a main-API request, which the page then sends itself. */
async function doRequest(url: string, params: Params, limit: unknown): Promise<string> {
  await loadSettings()
  const wanted = limit === undefined ? withSession(params) : { ...withSession(params), limit }
  const signed = withSession(NetworkTool.sign(wanted))
  const query = Object.entries(signed).map(([key, value]) => `${key}=${textOf(value)}`)
  return JSON.stringify({ ...signed, newUrl: `${url}?${query.join('&')}` })
}

/** What a web page inside the client may ask of it. */
export const commonJSMethods = {
  doRequest: jsMethod({ url: textOrEmpty, paramJSON: or(map, {}), limit: anything }, ({ url, paramJSON, limit }) =>
    doRequest(url, paramJSON, limit),
  ),
  getQVUserInfo: jsMethod({}, () => JSON.stringify(QVUserInfoManager.sharedInstance.userInfo ?? {})),
  moduleJump: jsMethod({ url: textOrEmpty }, async ({ url }, hasCome) => {
    // A page that opens another one while it still comes in would pass for the second tap of a double tap.
    await hasCome?.()
    void QVModuleService.invokeByUrl(url)
  }),
  updateUserInfo: jsMethod({}, () => void QVUserInfoManager.sharedInstance.requestUserInfo()),
  getApiInfo: jsMethod({}, () => JSON.stringify({ version: '1.0.0', lang: Localized.symbol })),
} satisfies JSMethods

/** Only the exchange's own web hosts reach the bridge. */
export const commonBridge: BridgeRules = {
  methods: commonJSMethods,
  trusts: (origin) => `.${hostOfOrigin(origin)}`.endsWith(`.${WorldIpTool.getDomain()}`),
}

/** Whose page an address leads to, where that is not the exchange's own: it must not pass for a part of the client. */
export function strangerAt(url: string): string | undefined {
  const { origin } = parseAddress(frameAddress(url) ?? '') ?? {}
  return origin && !commonBridge.trusts(origin) ? parseAddress(url)?.host : undefined
}
