import { format } from 'date-fns/format'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { record } from 'platform/read'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { OTCAvatar } from '../component/OTCAvatar'
import { OTCFrame } from '../component/OTCFrame'
import { QVOTCAdView } from '../component/QVOTCAdView'
import { OtcMarketReply, type QVOtcHomeTransPairs } from '../model/OtcMarkets'
import { AdsReply, isSale, type QVOtcAdItem } from '../model/QVOtcAdItem'
import { isAuthMerchant, QVOtcUser } from '../model/QVOtcUser'
import { payWays } from '../store/QVOtcPayWayStore'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { tradeOn } from '../utils/tradeOn'

const Yes = images['icon_selected.png']
const No = images['icon_no.png']
const Reply = record({ merchantInfo: QVOtcUser })

class OTCMerchantInfoPageState extends PageState {
  user?: QVOtcUser = undefined
  /** What the merchant sells, then what the merchant buys. */
  ads?: readonly (readonly QVOtcAdItem[])[] = undefined
  pairs: readonly QVOtcHomeTransPairs[] = []
  failed = false

  constructor(private readonly userId: number) {
    super()
  }

  override initState(): void {
    void payWays.load()
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const merchantUserId = String(this.userId)
    const adsOf = (type: '1' | '2') =>
      OTCNetworkUtils.ask(
        'getPublishAdList',
        { merchantUserId, type, status: '1', pageIndex: '1', pageSize: '100' },
        AdsReply,
      )
    const [user, market, sells, buys] = await Promise.all([
      OTCNetworkUtils.ask('getMerchantInfo', { merchantUserId }, Reply),
      OTCNetworkUtils.ask('getOtcMarket', {}, OtcMarketReply),
      adsOf('2'),
      adsOf('1'),
    ])
    this.user = user?.merchantInfo ?? this.user
    this.pairs = market?.transPairs ?? this.pairs
    this.failed = !user || !market || !sells || !buys
    if (sells && buys) this.ads = [sells.publishAdList, buys.publishAdList]
  }

  async trade(ad: QVOtcAdItem): Promise<void> {
    const pair = this.pairs.find(
      ({ currencyType, exchangeType }) => currencyType === ad.amountUnit && exchangeType === ad.moneyUnit,
    )
    if (pair) await tradeOn(ad, pair, { isMoney: !isSale(ad) })
  }
}

/** Who somebody is in the trade between people, and what they offer. */
export const OTCMerchantInfoPage = page(
  ({ userId }: { userId: number }) => new OTCMerchantInfoPageState(userId),
  (page) => (
    <OTCFrame top={page.user && <Header user={page.user} />}>
      {page.failed && !page.ads ? (
        <CommonStatusView status="networkError" onRetry={page.load} />
      ) : !page.ads ? (
        <LoadingView />
      ) : (
        page.ads.map((ads, index) => (
          <section key={index} className="-mx-16 empty:hidden">
            {ads.length > 0 && (
              <h2 className="px-16 pt-16 font-medium text-16">{localized(index ? '在线购买广告' : '在线出售广告')}</h2>
            )}
            {ads.map((ad) => (
              <QVOTCAdView key={ad.id} ad={ad} onTrade={(ad) => page.trade(ad)} />
            ))}
          </section>
        ))
      )}
      {page.ads?.every((ads) => !ads.length) && <CommonStatusView status="noData" />}
    </OTCFrame>
  ),
)

const Header = observer(({ user }: { user: QVOtcUser }) => {
  const marks = [
    ['邮箱认证', user.hasEmailAuthen],
    ['手机认证', user.hasMobileAuthen],
    ['高级认证', user.hasAdvancedAuthen],
  ] as const
  const figures = [
    ['30成单数', user.last30dTradeTimes],
    ['30日成单率', user.last30dTradeRatio],
    ['总成单数', user.totalTradeTimes],
  ] as const
  const name = user.nickName || user.userName
  return (
    <header className="flex shrink-0 flex-col gap-16 border-dark04 border-b px-16 pb-16 text-12 text-gray02">
      <div className="flex items-center gap-12">
        <OTCAvatar name={name} url={user.headUrl} className="size-42 text-18" />
        <div className="min-w-0">
          <h1 className="flex items-center gap-8 font-medium text-16 text-white01">
            <span className="truncate">{name}</span>
            {isAuthMerchant(user) && (
              <span className="shrink-0 rounded-2 bg-(--qv_common-redFill) px-4 text-10 text-label">
                {localized('new.verified')}
              </span>
            )}
          </h1>
          <p>
            {localized('注册时间')} {format(user.registerTime, 'yyyy.MM.dd')}
            {user.earnest && ` | ${localized('保证金')} ${user.earnest}`}
          </p>
        </div>
      </div>
      <ul className="flex gap-16">
        {marks.map(([label, is]) => (
          <li key={label} className="flex items-center gap-4">
            {is ? <Yes className="size-14 text-green" /> : <No className="size-14" />}
            {localized(label)}
          </li>
        ))}
      </ul>
      <dl className="flex justify-between">
        {figures.map(([label, value]) => (
          <div key={label} className="flex flex-col-reverse">
            <dt>{localized(label)}</dt>
            <dd className="font-medium text-18 text-white01">{value}</dd>
          </div>
        ))}
      </dl>
    </header>
  )
})
