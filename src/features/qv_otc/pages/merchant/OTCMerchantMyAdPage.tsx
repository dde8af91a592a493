import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { getShownPairs } from '../../calls/markets'
import { getPublishedOffers, takeDownOffer } from '../../calls/offers'
import { type QVOtcHomeTransPairs, sides } from '../../model/OtcMarkets'
import { isSale, type QVOtcAdItem } from '../../model/QVOtcAdItem'
import { isMerchant } from '../../model/QVOtcUser'
import { openMerchantApplyPage, openSetAdPage } from '../../openPages'
import { otcSession } from '../../stores/session'

const Add = images['icon_add.png']
const Down = images['icon_arrow_down.png']

const statuses = { 1: 'order.status_publishing', 2: 'order.status_unpublish', 3: 'order.status_complete' } as const
type AdStatus = keyof typeof statuses
/** The exchange may know more of them than the client. */
const isKnown = (status?: number): status is AdStatus => status !== undefined && status in statuses

export class OTCMerchantMyAdPageState extends PageState {
  readonly tabs = new TabController()
  status: AdStatus = 1
  /** One market; without it all of them. */
  market?: QVOtcHomeTransPairs = undefined
  pairs?: readonly QVOtcHomeTransPairs[] = undefined

  /** Offers to buy, and offers to sell. Another filter gets other lists. */
  get lists(): readonly PagedList<QVOtcAdItem>[] {
    const { status } = this
    // A name that no market has means all of them.
    const marketName = this.market?.symbol ?? localized('new.currency')
    return ['1', '2'].map(
      (type) =>
        new PagedList(
          ({ pageIndex, pageSize }) =>
            getPublishedOffers({ pageIndex, pageSize, type, status: String(status), marketName }),
          { pageSize: 10, idOf: ({ id }) => id || undefined },
        ),
    )
  }

  override initState(): void {
    this.hold(() => this.lists)
    void otcSession().getOtcUserInfo()
    void this.loadPairs()
    // Back from the form an offer may have changed.
    this.whileVisible(
      () => [this.lists],
      () => void this.renew(),
    )
  }

  async renew(): Promise<void> {
    await Promise.all(this.lists.map((list) => list.recordList && list.renew()))
  }

  async chooseStatus(): Promise<void> {
    const items = ([1, 2, 3] as const).map((identify) => ({ identify, text: localized(statuses[identify]) }))
    this.status = (await QVActionDialog.show(items, this.status)) ?? this.status
  }

  private async loadPairs(options = {}): Promise<void> {
    this.pairs = await getShownPairs(options)
  }

  async chooseMarket(): Promise<void> {
    const isHere = stillHere()
    if (!this.pairs) await this.loadPairs({ showLoading: true })
    if (!this.pairs || !isHere()) return
    const all = { identify: '', text: localized('new.currency') }
    const items = this.pairs.map(({ symbol, marketName }) => ({ identify: symbol, text: marketName }))
    const chosen = await QVActionDialog.show([all, ...items], this.market?.symbol ?? '', { maxHeight: 400 })
    if (chosen !== undefined) this.market = this.pairs.find(({ symbol }) => symbol === chosen)
  }

  async add(): Promise<void> {
    const isHere = stillHere()
    const user = await otcSession().getOtcUserInfo({ showLoading: true })
    if (!user || !isHere()) return
    if (isMerchant(user)) await this.openForm()
    else if (await goesToApply()) await openMerchantApplyPage()
  }

  /** Then shows what was published. */
  async openForm(ad?: QVOtcAdItem): Promise<void> {
    const side = await openSetAdPage({ ad })
    if (!side) return
    this.tabs.select(sides.indexOf(side))
    this.status = 1
  }

  async takeDown(ad: QVOtcAdItem): Promise<void> {
    if (!(await QVCommonHintDialog.showDefaultWithIcon({ content: localized('你确定要下架这个广告吗？') }))) return
    await takeDownOffer(ad)
  }
}

const goesToApply = () =>
  QVCommonHintDialog.showWithIcon<boolean>(localized('请申请成为商家'), {
    sureText: localized('去申请'),
    sureOnTap: (close) => close(true),
  })

/** What a merchant offers. */
export const OTCMerchantMyAdPage = page(
  () => new OTCMerchantMyAdPageState(),
  (page) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar
        title={localized('home.home_action_my_ad')}
        useLargeTitle={false}
        centerTitle
        actions={
          <AppBarButton aria-label={localized('添加')} onClick={() => page.add()}>
            <Add className="size-24" />
          </AppBarButton>
        }
      />
      <QVCommonTabBar
        tabs={page.tabs}
        data={[localized('买入广告'), localized('卖出广告')]}
        fixed
        className="shrink-0"
      />
      <div className="flex shrink-0 justify-between border-dark04 border-y px-16 text-12 text-white02">
        <Filter onTap={() => page.chooseMarket()}>{page.market?.marketName ?? localized('new.currency')}</Filter>
        <Filter onTap={() => page.chooseStatus()}>{localized(statuses[page.status])}</Filter>
      </div>
      <CommonTabBarView tabs={page.tabs}>
        {page.lists.map((list, index) => (
          <PagedListView key={index} list={list}>
            {(ad) => <Card key={ad.id} page={page} ad={ad} />}
          </PagedListView>
        ))}
      </CommonTabBarView>
    </main>
  ),
)

const Filter = observer(({ onTap, children }: { onTap: () => void; children: string }) => (
  <button type="button" className="flex h-40 items-center gap-4" onClick={onTap}>
    {children}
    <Down className="size-12" />
  </button>
))

const Card = observer(({ page, ad }: { page: OTCMerchantMyAdPageState; ad: QVOtcAdItem }) => {
  const buys = isSale(ad)
  const action = localized(ad.status === 1 ? 'advertising.obtained' : 'advertising.alter')
  const figures = [
    [localized('数量'), ad.amountUnit, ad.amount],
    [localized(buys ? '买入单价' : '卖出单价'), ad.moneyUnit, ad.price],
    [localized(buys ? '已买入' : '已卖出'), ad.amountUnit, ad.completeAmount],
  ]
  return (
    <article className="flex flex-col gap-12 border-dark04 border-b px-16 py-14 text-12 text-gray02">
      <p className="flex items-baseline gap-8">
        <b className={`font-medium text-16 ${buys ? 'text-red' : 'text-green'}`}>{ad.marketName}</b>
        {ad.createTimeShow}
        <span className="ml-auto text-white02">{isKnown(ad.status) && localized(statuses[ad.status])}</span>
      </p>
      <dl className="grid grid-cols-3 gap-12">
        {figures.map(([label, unit, value]) => (
          <div key={label} className="min-w-0 break-words last:text-right">
            <dt>
              {label} ({unit})
            </dt>
            <dd className="mt-4 font-medium text-14 text-white01">{value}</dd>
          </div>
        ))}
      </dl>
      <p className="flex items-center justify-between">
        {localized('advertising.advertising_id')}：{ad.id}
        {ad.status !== 3 && (
          <CommonButton
            buttonSize="SMALL"
            look="gray"
            aria-label={`${action}: ${localized(buys ? '买入广告' : '卖出广告')} ${ad.marketName}, ${ad.price}`}
            onClick={() => (ad.status === 1 ? page.takeDown(ad) : page.openForm(ad))}
          >
            {action}
          </CommonButton>
        )}
      </p>
    </article>
  )
})
