import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVMenuDialog } from 'qv_common/dialog/QVMenuDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { TabController } from 'qv_common/widgets/TabController'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { type OtcCurrencyModel, OtcMarketReply, sortByTransAreaToCurrencyList } from '../model/OtcMarkets'
import { openMyAdPage, openOrderHomePage, openPaymentListPage } from '../openPages'
import { payWays } from '../store/QVOtcPayWayStore'
import { otcSession } from '../store/session'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { ExpressCard, expressCoins } from './ExpressCard'
import { OTCOptionalContentPage } from './OTCOptionalContentPage'
import { OTCShortcutPage } from './OTCShortcutPage'
import { OtcSide, type Side } from './OtcAds'
import { otcFilter } from './QVOtcHomeFilterItem'

const Down = images['icon_arrow_down.png']
const More = images['icon_more.png']
const Orders = images['icon_history.png']

/** All offers, or trading at once. */
type Area = 'p2p' | 'express'
const areaKey = 'OTCTradingAreaKey'

interface Props {
  /** "1" all offers, any other text trading at once; without one, where the user was last. */
  tradingArea?: string
  /** The coin to begin with. */
  coin?: string
}

export class OTCHomePageState extends PageState {
  area: Area
  side: Side = 'sell'
  sides?: Record<Side, OtcSide> = undefined
  /** The coins to trade at once, and which of them is open. */
  express?: Record<Side, readonly ExpressCard[]> = undefined
  readonly expressTabs = new TabController()
  fiats: readonly OtcCurrencyModel[] = []
  failed = false

  constructor(
    private readonly coin: string,
    tradingArea = defaultQVCacheManager.getData(areaKey, '1'),
  ) {
    super()
    this.area = tradingArea === '1' ? 'p2p' : 'express'
  }

  override initState(): void {
    this.hold(() => Object.values(this.sides ?? {}).map(({ coins }) => coins.map(({ list }) => list)))
    void this.load()
    if (QVUserInfoManager.sharedInstance.isLogin) void otcSession().requestMerchantInfo()
    void QVCommonHintDialog.showWithIcon(localized('otc_security_tips2'), {
      actionList: [QVCommonHintAction.sure(localized('confirm.know'))],
    })
  }

  /** The markets, and what one can pay with. */
  readonly load = async (): Promise<void> => {
    this.failed = false
    const [hasPayWays, reply] = await Promise.all([
      payWays.initPaywayInfo(),
      OTCNetworkUtils.ask('getOtcMarket', {}, OtcMarketReply, { showErrorToast: false }),
    ])
    const { basicCoins = [], transArea, transPairs = [] } = reply ?? {}
    const fiats = transArea ? sortByTransAreaToCurrencyList(basicCoins, transArea) : basicCoins
    this.failed = !hasPayWays || !fiats.length
    if (this.failed) return
    this.fiats = fiats
    otcFilter.chooseCurrency(fiats[0])
    const cards = (side: Side) => expressCoins.map((coin) => new ExpressCard(side, coin, transPairs))
    this.express = { buy: cards('buy'), sell: cards('sell') }
    this.sides = { buy: new OtcSide('buy', transPairs, this.coin), sell: new OtcSide('sell', transPairs, this.coin) }
  }

  async chooseArea(): Promise<void> {
    const items = (['express', 'p2p'] as const).map((identify) => ({ identify, text: localized(`new.${identify}`) }))
    this.area = (await QVActionDialog.show(items, this.area)) ?? this.area
    defaultQVCacheManager.saveData(areaKey, this.area === 'p2p' ? '1' : '0')
  }

  /** Shows all offers for a coin, on the same side. */
  search(coin: string): void {
    const { coins = [], tabs } = this.sides?.[this.side] ?? {}
    tabs?.select(
      Math.max(
        0,
        coins.findIndex((ads) => ads.coin === coin),
      ),
    )
    this.area = 'p2p'
  }

  async chooseFiat(): Promise<void> {
    const items = this.fiats.map((fiat) => ({ identify: fiat, text: `${fiat.showName} ${fiat.symbol}` }))
    const selected = this.fiats.find(({ id }) => id === otcFilter.currency?.id)
    const fiat = await QVActionDialog.show(items, selected)
    if (fiat) otcFilter.chooseCurrency(fiat)
  }

  openOrders(): void {
    if (QVUserInfoManager.sharedInstance.isLogin)
      void openOrderHomePage({
        coins: this.sides?.buy.coins.map(({ coin }) => coin),
        fiats: this.fiats.map(({ showName }) => showName),
      })
    else void QVModuleService.pushPage('qv_login', 'LoginPage')
  }

  async openMenu(button: Element): Promise<void> {
    const payments = {
      identify: 'PaySetting',
      icon: images['icon_otc_payement_setting.png'],
      title: localized('home.home_action_otc_payment'),
    }
    const ads = {
      identify: 'MyAds',
      icon: images['icon_my_ad.png'],
      title: localized('home.home_action_my_ad'),
    }
    const { isLogin } = QVUserInfoManager.sharedInstance
    // Merchants alone have offers of their own.
    const isMerchant = isLogin && (otcSession().user?.type ?? 0) >= 2
    const item = await QVMenuDialog.show(isMerchant ? [payments, ads] : [payments], button)
    if (!item) return
    if (isLogin) await (item === ads ? openMyAdPage : openPaymentListPage)()
    else await QVModuleService.pushPage('qv_login', 'LoginPage')
  }
}

const Title = observer(({ page }: { page: OTCHomePageState }) => (
  <h1>
    <button type="button" className="flex h-44 items-center gap-4 font-bold text-18" onClick={() => page.chooseArea()}>
      {localized(`new.${page.area}`)}
      <Down className="size-14" />
    </button>
  </h1>
))

/** The market where people trade coins for money among themselves. */
export const OTCHomePage = page(
  ({ coin = 'USDT', tradingArea }: Props) => new OTCHomePageState(coin, tradingArea || undefined),
  (page) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar titleView={<Title page={page} />} useLargeTitle={false} actions={<Actions page={page} />} />
      <SideSwitch page={page} />
      {page.area === 'express' && page.express ? (
        <OTCShortcutPage
          cards={page.express[page.side]}
          tabs={page.expressTabs}
          onSearch={(coin) => page.search(coin)}
        />
      ) : page.sides ? (
        <OTCOptionalContentPage key={page.side} side={page.sides[page.side]} />
      ) : page.failed ? (
        <CommonStatusView status="networkError" onRetry={page.load} />
      ) : (
        <LoadingView />
      )}
    </main>
  ),
)

const Actions = observer(({ page }: { page: OTCHomePageState }) => (
  <>
    <button
      type="button"
      disabled={!page.fiats.length}
      className="relative my-auto flex h-28 items-center gap-4 rounded-4 bg-dark04 px-8 font-medium text-12 text-white01 after:absolute after:-inset-8"
      onClick={() => page.chooseFiat()}
    >
      {otcFilter.currency?.showName ?? '--'}
      <Down className="size-12" />
    </button>
    <AppBarButton aria-label={localized('more')} onClick={(event) => page.openMenu(event.currentTarget)}>
      <More className="size-24" />
    </AppBarButton>
  </>
))

const SideSwitch = observer(({ page }: { page: OTCHomePageState }) => (
  <div className="flex h-48 shrink-0 items-center px-6 font-medium text-18">
    {(['buy', 'sell'] as const).map((side) => (
      <button
        key={side}
        type="button"
        aria-pressed={page.side === side}
        className={`h-full px-10 ${page.side === side ? 'text-white01' : 'text-dark06'}`}
        onClick={() => {
          page.side = side
        }}
      >
        {localized(`new.${side}`)}
      </button>
    ))}
    <button
      type="button"
      aria-label={localized('home.otc_order')}
      className="ml-auto grid size-48 place-items-center text-gray02"
      onClick={() => page.openOrders()}
    >
      <Orders className="size-20" />
    </button>
  </div>
))
