import { device } from 'platform/device'
import { gatewayUrl } from 'platform/http'
import { loadSettings, settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { Localized } from 'qv_localizable/Localized'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { EncryptUtils } from './EncryptUtils'
import { sortedByKey, textOf } from './signature'
import { WorldIpTool } from './WorldIpTool'

const encrypted = new Set([
  ...['cardId', 'msgCode', 'loginPwd', 'oldgCode', 'googleCode', 'safePwd', 'encryptNumber', 'encryptEmail'],
  ...['dynamicCode', 'password', 'newPassword', 'oldPassword', 'oldSafePwd', 'newSafePwd', 'safePassword'],
])

/** On Android the last part of a version counts builds. */
const appVersion = () => (device.isIOS ? device.version : device.version.replace(/\.[^.]*$/, ''))

export const NetworkTool = {
  /** The parameters as they are, with those that every call has and the signature over all of them. */
  sign<T>(params: Record<string, T>): Record<string, T | string> {
    const { appKey, appSecret } = settings
    const all = {
      ...params,
      lang: params.lan ?? (Localized.symbol === 1 ? '1' : '2'),
      appKey,
      osType: device.isAndroid ? '2' : '1',
      appVersion: appVersion(),
      token: params.token ?? '',
      pId: QVUserInfoManager.sharedInstance.user.pId ?? '',
    }
    const sorted = sortedByKey<T | string>(all)
    const digest = EncryptUtils.generateMd5(sorted.map(([name, value]) => name + textOf(value)).join(''))
    return { ...Object.fromEntries(sorted), sign: EncryptUtils.generateMd5(appSecret + digest + appKey) }
  },

  /** What is sent: passwords, codes and personal data encrypted, then everything signed. */
  async getRequestData(params: Record<string, string>): Promise<Record<string, string>> {
    await loadSettings()
    const pairs = Object.entries(params).map(async ([name, value]) => {
      return [name, value && encrypted.has(name) ? await EncryptUtils.encrypt(value) : value]
    })
    return NetworkTool.sign(Object.fromEntries(await Promise.all(pairs)))
  },

  /** The host of an address that goes on after it. */
  getUrlDomain: (url: string): string | undefined => /^.*?:\/\/(.*?)\/.*?$/.exec(url)?.[1],
  /** The first label of the host. */
  getUrlServer: (url: string): string | undefined => /^.*?:\/\/(.*?)\..*?$/.exec(url)?.[1],

  /** The address with its host replaced by the one that the host configuration names for its first label. */
  dnsReplaceIp(url: string): string {
    const server = NetworkTool.getUrlServer(url)
    const address = server && defaultQVCacheManager.getForeverData(server, '')
    const host = NetworkTool.getUrlDomain(url)
    return address && host ? url.replace(host, () => address) : url
  },

  /** Where a view finds a picture: the exchange's own ones come through the gateway, as its calls do. */
  pictureUrl: (url: string): string => {
    const host = NetworkTool.getUrlDomain(url) ?? ''
    const [chat] = defaultQVCacheManager.getForeverData('csshttps', settings.cssIp).split(':')
    // The chat server is known by its address alone: the gateway gives it its name.
    if (chat && host.split(':')[0] === chat) return gatewayUrl(url, `css.${WorldIpTool.getDomain()}`)
    return `.${host}`.endsWith(`.${WorldIpTool.getDomain()}`) ? gatewayUrl(url) : url
  },

  /** Where a call really goes; the `host` header still names the back end. */
  route(url: string): { url: string; headers: Record<string, string> } {
    const host = NetworkTool.getUrlDomain(url)
    return host ? { url: NetworkTool.dnsReplaceIp(url), headers: { host } } : { url, headers: {} }
  },
}
