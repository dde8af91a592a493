import type { Method } from '../../call'
import { address } from '../../shared/addresses'
import { Refused } from '../../world/Refused'

const apps = [
  { appId: 8, zh: '理财助手', en: 'Saving helper' },
  { appId: 40, zh: '借贷中心', en: 'Loan centre' },
]

const about = ({ appId, zh, en }: (typeof apps)[number], isChinese: boolean) => ({
  appId,
  name: isChinese ? zh : en,
  comments: 0,
  desc: en,
  remark: en,
  developerName: 'QV',
  linkCoin: '',
  downloadUrl: address('www', `/mini-app/${appId}.zip`),
  icon: address('img1', `/coin/K${appId}.svg`),
  images: [],
  lastVersion: '1.0.0',
  lastVersionDesc: '',
  lastVersionNo: 1,
  rating: 4.5,
  type: 1,
  innerStatus: 1,
})

export const kappList: Method = ({ isChinese }) => apps.map((app) => about(app, isChinese))

export const kappDetail: Method = ({ isChinese, values: { appId } }) => {
  const app = apps.find((one) => String(one.appId) === appId)
  if (!app) throw new Refused('1002', { zh: '没有该小程序', en: 'There is no such mini-app' })
  return about(app, isChinese)
}

export const generateKappToken: Method = ({ user, need }) => `${need('appId')}-${user.userId}`
