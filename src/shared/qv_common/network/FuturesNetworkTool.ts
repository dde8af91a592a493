import { device } from 'platform/device'
import { loadSettings, settings } from 'platform/settings'
import { Localized } from 'qv_localizable/Localized'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { contractSignature, signedParams } from './signature'
import { WorldIpTool } from './WorldIpTool'

const unsigned = ['getMarketList', 'getCurrencyList', 'getFeeRatioList', 'getMargin', 'getFundingRate']

/** The address of a back end and the path of one of its modules, to which a method's name is appended. */
export type ContractHost = readonly [baseUrl: string, path: string]

/** The headers of a contract call, and the parameters that it sends. */
export interface SignedRequest {
  head: Record<string, string>
  params: Record<string, unknown>
}

/** "usdt", "dq", or '' for what belongs to no area. */
const inArea = (area: string) => (area ? `${area}/` : '')
const module =
  (name: string) =>
  (area = ''): ContractHost => [`https://gw.${WorldIpTool.getDomain()}/`, `${inArea(area)}Server/app/v1/${name}/`]

export const FuturesNetworkTool = {
  futuresTradeHostDomain: module('trade'),
  futuresFundHostDomain: module('fund'),
  futuresPositionsHostDomain: module('positions'),
  futuresConfigHostDomain: module('config'),
  futuresSettingHostDomain: module('setting'),
  futuresSelfMarketHostDomain: module('SelfSelectMarket'),
  futuresUserHostDomain: (): ContractHost => module('user')(),
  futuresActivityHostDomain: (): ContractHost => module('activity')(),
  futuresPublicHostDomain: (area = ''): ContractHost => [
    `https://dist.${WorldIpTool.getDomain()}/`,
    `${inArea(area)}api/public/v1/`,
  ],

  isNeedRSA: (path: string, method: string): boolean => !unsigned.includes(method) && path !== '/api/public/v1/',

  /** What is sent: all but what is empty. */
  async getRequestData(method: string, params: Record<string, unknown>, path: string): Promise<SignedRequest> {
    await loadSettings()
    const head = {
      lan: Localized.lanShortName,
      sourceType: device.isIOS ? '3' : '2',
      edition: 'Pro',
    }
    const sent = signedParams(params)
    if (!FuturesNetworkTool.isNeedRSA(path, method)) return { head, params: sent }
    const { token } = QVUserInfoManager.sharedInstance
    return { head: { ...head, token, ...contractSignature(token, path + method, sent) }, params: sent }
  },

  /** What the private socket shows to sign in; with a period, on the user's account for that competition. */
  async getWsRequestData(periodId?: number) {
    await loadSettings()
    const { token } = QVUserInfoManager.sharedInstance
    if (periodId === undefined) return { token, ...contractSignature(token, 'login'), edition: 'Pro' }
    const { competitionKey: signingKey, competitionSalt: signingSalt } = settings
    const proof = contractSignature(token, 'login', {}, { signingKey, signingSalt })
    return { token, ...proof, edition: 'Pro', subAccount: { periodId } }
  },
}
