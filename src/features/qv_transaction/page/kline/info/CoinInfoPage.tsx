import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { or, record, text } from 'platform/read'
import { untilDone } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { General } from 'qv_common/network/General'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Live } from 'qv_common/websocket/Live'
import { Localized } from 'qv_localizable/Localized'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { localized } from '../../../common/localized'

const shown = or(text, '')
const CoinInfo = record({
  ...{ coinName: shown, nameAlias: shown, marketWorth: shown, circlNum: shown, publishTotal: shown },
  ...{ publishMaxTotal: shown, circlPercent: shown, publishTime: shown, introduction: shown },
})

const requestCoinInfo = (coin: string, language: string) =>
  General.ask(
    `https://vip.${defaultQVCacheManager.getData('visitBaseDomain', '')}/api/web/information/V1_0_0/`,
    `information?url=/coin/getCoin&coinName=${encodeURIComponent(coin.toUpperCase())}&lan=${language === 'zh' ? 0 : 1}`,
    {},
    CoinInfo,
    { needCommonParams: false },
  )

class CoinInfoState extends PageState {
  readonly info: Live<ReturnType<typeof CoinInfo>>

  constructor(currency: string) {
    super()
    this.info = new Live({ ask: () => requestCoinInfo(currency, Localized.language) })
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => (this.info.value ? undefined : untilDone(20_000, () => this.info.load())),
    )
  }
}

/** A fraction as a percentage; one that has its sign stays as it is. */
export function percentOf(share: string): string {
  if (share.includes('%')) return share
  return StringUtil.isNum(share) ? `${(100 * Number(share)).toFixed(2)}%` : '--%'
}

/** What the market's coin is. */
export const CoinInfoPage = page(
  ({ source }: { source: KLineSource }) => new CoinInfoState(source.currency),
  ({ info }, { source }) => {
    const { value: coin } = info
    const published =
      coin?.publishTime && QVDateUtils.formatTimestamp(Date.parse(coin.publishTime), { pattern: 'yyyy-MM-dd' })
    return (
      <div className="px-15 pb-24 text-16">
        <h2 className="py-16 text-20 text-white01">{source.currency}</h2>
        <dl>
          <Item name={localized('名称')} value={coin && [coin.coinName, coin.nameAlias].filter(Boolean).join('、')} />
          <Item name={localized('全网市值')} value={coin?.marketWorth} />
          <Item name={localized('流通数量')} value={coin?.circlNum} />
          <Item name={localized('发行总量')} value={coin?.publishTotal} />
          <Item name={localized('最大发行量')} value={coin?.publishMaxTotal} />
          <Item name={localized('流通占比')} value={coin && percentOf(coin.circlPercent)} />
          <Item name={localized('发行时间')} value={published} />
          <Item name={localized('区块链浏览器')} value={coin && ''} />
        </dl>
        <h3 className="pt-16 pb-12 text-gray02">{localized('简介')}</h3>
        <p className="select-text whitespace-pre-line text-12 text-white01 leading-[1.6]">{coin?.introduction}</p>
      </div>
    )
  },
)

const Item = observer(({ name, value = '--' }: { name: string; value?: string }) => (
  <div className="flex justify-between gap-12 py-16">
    <dt className="shrink-0 text-gray02">{name}</dt>
    <dd className="min-w-0 text-right text-white02">{value}</dd>
  </div>
))
