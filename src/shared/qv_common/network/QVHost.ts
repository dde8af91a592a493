import { WorldIpTool } from './WorldIpTool'

/** The main API's back ends: the label before the domain, and the path. */
const hosts = {
  vip: ['vip', '/api/m/V1_6/'],
  newvip: ['vip', '/api/m/newvip/V1_6/'],
  vipContract: ['vip', '/api/m/contract/user/V1_6/'],
  trans: ['trans', '/api/m/V1_6/'],
  ticker: ['ticker', '/data/'],
  lever: ['vip', '/api/m/lever/V1_6/'],
  user: ['vip', '/api/m/user/V1_6/'],
  agent2: ['vip', '/api/m/agent2/V1_6/'],
  sensetime: ['vip', '/api/web/sensetime/V1_0_0/'],
  zfile: ['vip', '/api/m/zfile/V1_6/'],
  assets: ['vip', '/api/m/assets/V1_6/'],
  coin: ['vip', '/api/m/coin/V1_6/'],
  cross: ['vip', '/api/m/cross/V1_6/'],
  entrust: ['vip', '/api/m/entrust/V1_6/'],
  analysis: ['als', '/api/m/V1_6/'],
  news: ['news', '/api/m/V1_6/'],
  pledge: ['vip', '/api/m/pledge/V1_6/'],
  futures_pledge: ['pledge', '/api/m/pledge/V1_6/'],
  contractAssets: ['vip', '/api/m/contract/asset/V1_6/'],
  contract2Assets: ['vip', '/api/m/contractV2/V1_6/'],
  coupon: ['vip', '/api/m/coupon/V1_6/'],
  newkyc: ['vip', '/api/m/kyc/V1_0/'],
  otc: ['vip', '/api/m/otc/V1_6/'],
  newgrid: ['newgrid', '/api/m/V1_6/'],
  quickexchange: ['vip', '/api/m/quickexchange/V1_6/'],
} as const
export type QVHost = keyof typeof hosts

/** The address to which a method's name is appended. */
export function addressOf(host: QVHost): string {
  const [label, path] = hosts[host]
  return `https://${label}.${WorldIpTool.getDomain()}${path}`
}
