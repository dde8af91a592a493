import { parseISO } from 'date-fns'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { record, textOrEmpty } from 'platform/read'
import { settings } from 'platform/settings'
import { untilDone } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { General } from 'qv_common/network/General'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Localized } from 'qv_localizable/Localized'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { localized } from '../../../assets/localized'

const CoinInfo = record({
  coinName: textOrEmpty,
  nameAlias: textOrEmpty,
  marketWorth: textOrEmpty,
  circlNum: textOrEmpty,
  publishTotal: textOrEmpty,
  publishMaxTotal: textOrEmpty,
  circlPercent: textOrEmpty,
  publishTime: textOrEmpty,
  introduction: textOrEmpty,
})
type CoinInfo = ReturnType<typeof CoinInfo>

/** The service knows Chinese and English. */
const requestCoinInfo = (coin: string) =>
  General.ask(
    `https://vip.${defaultQVCacheManager.getData('visitBaseDomain', '') || settings.domain}/api/web/information/V1_0_0/`,
    `information?url=/coin/getCoin&coinName=${encodeURIComponent(coin.toUpperCase())}&lan=${Localized.language === 'zh' ? 0 : 1}`,
    {},
    CoinInfo,
    { needCommonParams: false },
  )

export class CoinInfoPageState extends PageState {
  info?: CoinInfo = undefined

  constructor(private readonly coinName: string) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [!this.info],
      (isWanted) => (isWanted ? untilDone(3000, () => this.load()) : undefined),
    )
  }

  private async load(): Promise<boolean> {
    this.info = await requestCoinInfo(this.coinName)
    return !!this.info
  }
}

/** A fraction in percent; what is in percent already stays as it is. */
export function percentOf(share: string): string {
  if (share.includes('%')) return share
  return StringUtil.isNum(share) ? `${NumUtil.multiplyDecStr(share, 100).toFixed(2)}%` : '--%'
}

const dateOf = (time: string) =>
  time && QVDateUtils.formatTimestamp(parseISO(time).getTime(), { pattern: 'yyyy-MM-dd' })

/** What the market's coin is. */
export const CoinInfoPage = page(
  ({ source }: { source: KLineSource }) => new CoinInfoPageState(source.currency),
  ({ info }, { source }) => (
    <div className="px-15 pb-24 text-16">
      <h2 className="py-16 text-20 text-white01">{source.currency}</h2>
      <dl>
        <Item
          label={localized('名称')}
          value={info && [info.coinName, info.nameAlias].filter(Boolean).join(commonLocalized('、'))}
        />
        <Item label={localized('全网市值')} value={info?.marketWorth} />
        <Item label={localized('流通数量')} value={info?.circlNum} />
        <Item label={localized('发行总量')} value={info?.publishTotal} />
        <Item label={localized('最大发行量')} value={info?.publishMaxTotal} />
        <Item label={localized('流通占比')} value={info && percentOf(info.circlPercent)} />
        <Item label={localized('发行时间')} value={info && dateOf(info.publishTime)} />
        {/* The service names none. */}
        <Item label={localized('区块链浏览器')} value={info && ''} />
      </dl>
      <h3 className="pt-16 pb-12 text-gray02">{localized('简介')}</h3>
      <p className="select-text whitespace-pre-line text-12 text-white01 leading-[1.6]">{info?.introduction}</p>
    </div>
  ),
)

const Item = observer(({ label, value = '--' }: { label: string; value?: string }) => (
  <div className="flex justify-between gap-12 py-16">
    <dt className="shrink-0 text-gray02">{label}</dt>
    <dd className="min-w-0 break-words text-right text-white02">{value}</dd>
  </div>
))
