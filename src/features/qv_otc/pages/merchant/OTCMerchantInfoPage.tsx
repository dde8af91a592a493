import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { Newest } from 'qv_common/utils/Newest'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { tradeOn } from '../../actions/tradeOn'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { findPair } from '../../calls/markets'
import { getPublishedOffers } from '../../calls/offers'
import { getMerchant } from '../../calls/people'
import { isSale, type QVOtcAdItem } from '../../model/QVOtcAdItem'
import { isAuthMerchant, type QVOtcUser } from '../../model/QVOtcUser'
import { openReportPage } from '../../openPages'
import { payWays } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { OTCUserHeader } from '../../widgets/OTCUserHeader'
import { QVOTCAdView } from '../../widgets/QVOTCAdView'
import { blacklisting } from './blacklisting'

const Block = images['icon_shielding.png']
const Report = images['icon_report.png']

export class OTCMerchantInfoPageState extends PageState {
  user?: QVOtcUser = undefined
  /** The viewer doesn't trade with this one. */
  isBlocked = false
  /** What the merchant sells, and what the merchant buys. */
  sells?: readonly QVOtcAdItem[] = undefined
  buys?: readonly QVOtcAdItem[] = undefined
  failed = false
  readonly #newest = new Newest()

  constructor(private readonly userId: Id) {
    super()
  }

  override initState(): void {
    payWays.loadFor(this)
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
    const counts = this.#newest.ask()
    if (QVUserInfoManager.sharedInstance.isLogin && !session.user) void session.requestMerchantInfo()
    const merchantUserId = String(this.userId)
    const adsOf = (type: '1' | '2') =>
      getPublishedOffers({ merchantUserId, type, status: '1', pageIndex: '1', pageSize: '10' })
    const [user, sells, buys] = await Promise.all([getMerchant(merchantUserId), adsOf('2'), adsOf('1')])
    if (session !== otcSession() || !counts()) return
    if (user) {
      this.user = user.merchantInfo
      this.isBlocked = user.isBlackUser !== 0
    }
    this.sells = sells ?? this.sells
    this.buys = buys ?? this.buys
    this.failed = !user || !sells || !buys
  }

  async trade(ad: QVOtcAdItem): Promise<void> {
    const isHere = stillHere()
    const pair = await findPair(ad)
    if (!pair || !isHere()) return
    await tradeOn(ad, pair, { isMoney: !isSale(ad) })
    if (this.mounted) void this.load()
  }

  async turnBlock(): Promise<void> {
    if (await blacklisting(this.userId, this.isBlocked)) this.isBlocked = !this.isBlocked
    this.#newest.change()
    await this.load()
  }
}

/** Who somebody is in the trade between people, and what they offer. */
export const OTCMerchantInfoPage = page(
  ({ userId }: { userId: Id }) => new OTCMerchantInfoPageState(userId),
  (page, { userId }) => (
    <CommonPage useLargeTitle={false} className="px-0" actions={<Actions page={page} userId={userId} />}>
      {page.user && <OTCUserHeader user={page.user} />}
      <Offers page={page} />
      {page.failed && <CommonStatusView status="networkError" onRetry={page.load} />}
    </CommonPage>
  ),
)

interface Props {
  page: OTCMerchantInfoPageState
}

const Offers = observer(({ page }: Props) => {
  const { sells, buys, failed } = page
  if (!sells && !buys) return failed ? undefined : <LoadingView />
  const lists = [sells ?? [], buys ?? []].filter(({ length }) => length)
  return (
    <>
      <h2 className="px-16 pt-16 font-medium text-16">{localized('在线广告')}</h2>
      {!lists.length && !failed && <CommonStatusView status="noData" />}
      {lists.map((ads) => (
        <Ads key={ads[0]?.type} page={page} ads={ads} />
      ))}
    </>
  )
})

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

const Actions = observer(({ page, userId }: Props & { userId: Id }) => (
  <>
    {page.mayBlock && (
      <AppBarButton onClick={() => page.turnBlock()}>
        <span className="flex items-center gap-6">
          <Block className="size-18" />
          {localized(page.isBlocked ? '解除拉黑' : '拉黑')}
        </span>
      </AppBarButton>
    )}
    {QVUserInfoManager.sharedInstance.userId !== String(userId) && (
      <AppBarButton onClick={() => openReportPage({ userId })}>
        <span className="flex items-center gap-6">
          <Report className="size-18" />
          {localized('举报')}
        </span>
      </AppBarButton>
    )}
  </>
))
