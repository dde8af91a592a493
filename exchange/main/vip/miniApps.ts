import type { Method } from '../../call'
import { read } from '../../seed/content'
import { type MiniApp, miniApps, props } from '../../seed/miniApps'
import { address } from '../../shared/addresses'
import { packageOf } from '../../web/miniApps'
import { decimal } from '../../world/Ledger'
import { Refused } from '../../world/Refused'
import type { World } from '../../world/World'

function about({ appId, icon, name, remark, about, news }: MiniApp, world: World, isChinese: boolean) {
  const version = world.miniApps.versions.get(appId) ?? 1
  return {
    appId,
    name: read(name, isChinese),
    comments: 0,
    desc: read(about, isChinese),
    remark: read(remark, isChinese),
    developerName: 'QV',
    linkCoin: '',
    downloadUrl: address('www', `/mini-app/${appId}.zip`),
    icon: address('img1', `/icon/${icon}.svg`),
    images: [1, 2, 3].map((place) => address('img1', `/mini-app/${appId}-${place}.svg`)),
    lastVersion: `1.${version - 1}.0`,
    lastVersionDesc: read(news[version - 1] ?? news.at(-1) ?? '', isChinese),
    lastVersionNo: version,
    rating: 4.5,
    type: 1,
    innerStatus: 1,
    signature: packageOf(appId, version)?.signature,
  }
}

export const kappList: Method = ({ world, isChinese }) => miniApps.map((app) => about(app, world, isChinese))

export const kappDetail: Method = ({ world, isChinese, values: { appId } }) => {
  const app = miniApps.find((one) => String(one.appId) === appId)
  if (!app) throw new Refused('1002', { zh: '没有该小程序', en: 'There is no such mini-app' })
  return about(app, world, isChinese)
}

export const generateKappToken: Method = ({ user, need }) => `${need('appId')}-${user.userId}`

export const kappGoodsList: Method = ({ world, user, isChinese, need }) => {
  const appId = need('appId')
  return props
    .filter((prop) => String(prop.appId) === appId)
    .map((prop) => {
      const owned = world.miniApps.owned(user.userId, prop).toNumber()
      return {
        goodsId: prop.goodsId,
        appId: prop.appId,
        icon: '',
        name: read(prop.name, isChinese),
        code: prop.code,
        total: owned,
        available: owned,
        price: Number(prop.price),
        unit: 1,
        unitName: 'USDT',
      }
    })
}

/** `type` 1 buys, 2 sells. */
export const kappGoodsExchange: Method = (call) => {
  const { world, user, need } = call
  const isSale = need('type', '1', '2') === '2'
  const deal = { amount: decimal(need('amount')), price: decimal(need('price')) }
  world.miniApps.exchange(user.userId, Number(need('goodsId')), isSale, deal)
  call.message = isSale ? { zh: '出售成功', en: 'Sold' } : { zh: '购买成功', en: 'Bought' }
}
