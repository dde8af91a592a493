import { device } from 'platform/device'
import { loadSettings, settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { Localized } from 'qv_localizable/Localized'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import type { ContractHost, SignedRequest } from './FuturesNetworkTool'
import { contractSignature, signedParams } from './signature'
import { WorldIpTool } from './WorldIpTool'

const module = (name: string) => (): ContractHost => [`https://${DiffNetworkTool.getDiffIp()}`, `/api/m/V1_6/${name}/`]

export const DiffNetworkTool = {
  /** The second contract's own address, with a port. */
  getDiffIp: (): string => defaultQVCacheManager.getForeverData('diff', `${settings.diffIp}:60001`),
  contractHostDomain: module('contract'),
  marketHostDomain: module('market'),

  async getRequestData(method: string, params: Record<string, unknown>, path: string): Promise<SignedRequest> {
    await loadSettings()
    const { token, userInfo } = QVUserInfoManager.sharedInstance
    const sent = signedParams(params)
    const head = {
      lan: Localized.language === 'zh' ? 'zh_CN' : 'en_US',
      sourceType: device.isIOS ? '3' : '2',
      edition: 'Pro',
      'api-origin': 'app',
      host: `diff.${WorldIpTool.getDomain()}`,
      'user-id': userInfo?.userId ?? '',
      authorization: token,
      ...contractSignature(token, path + method, sent),
    }
    return { head, params: sent }
  },
}
