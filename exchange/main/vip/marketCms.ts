import type { Method } from '../../call'

const zones = [
  { zh: '主流币', en: 'Majors', markets: ['BTC_USDT', 'ETH_USDT', 'XRP_USDT'] },
  { zh: '平台币', en: 'Platform coin', markets: ['QV_USDT', 'QV_DQ'] },
]

/** The themed groups of spot markets. */
export const getAppModuleCms: Method = ({ isChinese }) => ({
  moduleList: zones.map(({ zh, en, markets }, index) => ({
    name: isChinese ? zh : en,
    maretList: markets,
    lan: isChinese ? 'cn' : 'en',
    sort: String(index),
    lableSort: String(index),
    show: '1',
    lable: '',
  })),
})

/** The markets that are talked about, in the money that `rate` names. */
export const getAppHotMarketCms: Method = ({ world, values: { rate } }) => {
  const quote = rate === 'cny' ? 'DQ' : 'USDT'
  const markets = [...world.spotMarkets.values()].filter((one) => one.quote === quote && !one.isSilent && !one.isHidden)
  return { hotMarketList: markets.slice(0, 10).map(({ coin }) => ({ marketName: `${coin}_${quote}` })) }
}
