import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { number, or, record } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { OTCUserHeader } from '../component/OTCUserHeader'
import { QVOTCAdView } from '../component/QVOTCAdView'
import { AdsReply, isSale, type QVOtcAdItem } from '../model/QVOtcAdItem'
import { isAuthMerchant, QVOtcUser } from '../model/QVOtcUser'
import { openReportPage } from '../openPages'
import { payWays } from '../store/QVOtcPayWayStore'
import { otcSession } from '../store/session'
import { findPair } from '../utils/findPair'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { tradeOn } from '../utils/tradeOn'
import { blacklisting } from './blacklisting'

const Block = images['icon_shielding.png']
const Report = images['icon_report.png']
const Reply = record({ merchantInfo: QVOtcUser, isBlackUser: or(number, 1) })

export class OTCMerchantInfoPageState extends PageState {
  user?: QVOtcUser = undefined
  /** The viewer doesn't trade with this one. */
  isBlocked = false
  /** What the merchant sells, then what the merchant buys. */
  ads?: readonly (readonly QVOtcAdItem[])[] = undefined
  failed = false

  constructor(private readonly userId: number) {
    super()
  }

  override initState(): void {
    void payWays.load()
    // Who is blocked, and who may block, is another thing for another user.
    this.own(reaction(otcSession, this.load, { fireImmediately: true }))
  }

  /** Certified merchants may choose their customers. */
  get mayBlock(): boolean {
    const { user } = otcSession()
    return !!this.user && !!user && isAuthMerchant(user) && user.userId !== this.user.userId
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const session = otcSession()
    if (QVUserInfoManager.sharedInstance.isLogin && !session.user) void session.requestMerchantInfo()
    const merchantUserId = String(this.userId)
    const adsOf = (type: '1' | '2') =>
      OTCNetworkUtils.ask(
        'getPublishAdList',
        { merchantUserId, type, status: '1', pageIndex: '1', pageSize: '10' },
        AdsReply,
      )
    const [user, sells, buys] = await Promise.all([
      OTCNetworkUtils.ask('getMerchantInfo', { merchantUserId }, Reply),
      adsOf('2'),
      adsOf('1'),
    ])
    if (session !== otcSession()) return
    if (user) {
      this.user = user.merchantInfo
      this.isBlocked = user.isBlackUser !== 0
    }
    this.failed = !user || !sells || !buys
    if (sells && buys) this.ads = [sells.publishAdList, buys.publishAdList]
  }

  async trade(ad: QVOtcAdItem): Promise<void> {
    const pair = await findPair(ad)
    if (!pair) return
    await tradeOn(ad, pair, { isMoney: !isSale(ad) })
    if (this.mounted) void this.load()
  }

  async turnBlock(): Promise<void> {
    if (await blacklisting(this.userId, this.isBlocked)) this.isBlocked = !this.isBlocked
  }
}

/** Who somebody is in the trade between people, and what they offer. */
export const OTCMerchantInfoPage = page(
  ({ userId }: { userId: number }) => new OTCMerchantInfoPageState(userId),
  (page, { userId }) => (
    <CommonPage useLargeTitle={false} className="px-0" actions={<Actions page={page} userId={userId} />}>
      {page.user && <OTCUserHeader user={page.user} />}
      {page.failed && !page.ads ? (
        <CommonStatusView status="networkError" onRetry={page.load} />
      ) : !page.ads ? (
        <LoadingView />
      ) : (
        <>
          <h2 className="px-16 pt-16 font-medium text-16">{localized('在线广告')}</h2>
          {!page.ads.flat().length && <CommonStatusView status="noData" />}
          {page.ads.map((ads, index) => ads.length > 0 && <Ads key={index} page={page} ads={ads} />)}
        </>
      )}
    </CommonPage>
  ),
)

interface Props {
  page: OTCMerchantInfoPageState
}

const Ads = observer(({ page, ads }: Props & { ads: readonly QVOtcAdItem[] }) => (
  <section>
    <h3 className="border-dark04 border-b px-16 py-10 text-14 text-gray02">
      {localized(ads.some(isSale) ? '在线购买广告' : '在线出售广告')}
    </h3>
    {ads.map((ad) => (
      <QVOTCAdView key={ad.id} ad={ad} onTrade={(ad) => page.trade(ad)} />
    ))}
  </section>
))

const Actions = observer(({ page, userId }: Props & { userId: number }) => (
  <>
    {page.mayBlock && (
      <AppBarButton onClick={() => page.turnBlock()}>
        <span className="flex items-center gap-6">
          <Block className="size-18" />
          {localized(page.isBlocked ? '解除拉黑' : '拉黑')}
        </span>
      </AppBarButton>
    )}
    <AppBarButton onClick={() => openReportPage({ userId })}>
      <span className="flex items-center gap-6">
        <Report className="size-18" />
        {localized('举报')}
      </span>
    </AppBarButton>
  </>
))
