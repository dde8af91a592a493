import type { Method } from '../../call'
import type { Words } from '../../seed/content'

const zones: { name: Words; markets: string[] }[] = [
  {
    name: { zh: '主流币', en: 'Majors', id: 'Koin utama', vi: 'Coin chính' },
    markets: ['BTC_USDT', 'ETH_USDT', 'XRP_USDT'],
  },
  {
    name: { zh: '平台币', en: 'Platform coin', id: 'Koin platform', vi: 'Coin của sàn' },
    markets: ['QV_USDT', 'QV_DQ'],
  },
]

/** The themed groups of spot markets. */
export const getAppModuleCms: Method = ({ isChinese, language }) => ({
  moduleList: zones.map(({ name, markets }, index) => ({
    name: name[language],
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
