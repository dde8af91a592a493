import { compareShallow, reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { TabController } from 'qv_common/widgets/TabController'
import { localized } from '../../assets/localized'
import { getMarkets } from '../../calls/markets'
import { type OtcCurrencyModel, type Side, sides, sortByTransAreaToCurrencyList } from '../../model/OtcMarkets'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { payWays } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { ExpressSide } from './ExpressCard'
import { FloatingHeader } from './FloatingHeader'
import { KeptViews } from './KeptViews'
import { OTCHomeAppBar } from './OTCHomeAppBar'
import { OTCOptionalContentPage } from './OTCOptionalContentPage'
import { OTCShortcutContentPage } from './OTCShortcutPage'
import { OtcSide } from './OtcAds'
import { otcEventBus, SwitchTradingAreaEvent, type TradingArea } from './SwitchTradingAreaEvent'

export const areaKey = 'OTCTradingAreaKey'

interface Props {
  /** "1" all offers, any other text trading at once; without one, where the user was last. */
  tradingArea?: string
  /** Where to begin among all offers. */
  side?: Side
  coin?: string
}

export class OTCHomePageState extends PageState {
  area: TradingArea
  /** Which side each area shows. */
  readonly shown: Record<TradingArea, TabController>
  /** All offers, and the cards to trade at once. */
  sides?: Record<Side, OtcSide> = undefined
  express?: readonly ExpressSide[] = undefined
  fiats: readonly OtcCurrencyModel[] = []
  failed = false
  #coin: string

  constructor({ tradingArea, side = 'sell', coin = 'USDT' }: Props) {
    super()
    this.area = (tradingArea || defaultQVCacheManager.getData(areaKey, '1')) === '1' ? 'p2p' : 'express'
    this.shown = { p2p: new TabController(sides.indexOf(side)), express: new TabController(sides.indexOf('sell')) }
    this.#coin = coin
  }

  override initState(): void {
    this.own(otcEventBus.on(SwitchTradingAreaEvent, (event) => this.show(event)))
    this.hold(() => this.coins.map(({ all, certified }) => [all, certified]))
    this.own(
      reaction(
        () => [otcFilter.currency, otcFilter.payWay, otcFilter.level, otcFilter.amount],
        () => this.showEverybody(),
        { equals: compareShallow },
      ),
    )
    // Another user has another record, and each trade may change it.
    this.whileVisible(
      () => [QVUserInfoManager.sharedInstance.isLogin, otcSession()],
      (isLogin, session) => {
        if (isLogin) void session.requestMerchantInfo()
        return undefined
      },
    )
    void this.load()
    void QVCommonHintDialog.showWithIcon(localized('otc_security_tips2'), {
      actionList: [QVCommonHintAction.sure(localized('confirm.know'))],
    })
  }

  get side(): Side {
    return sides[this.shown[this.area].index] ?? 'buy'
  }
  /** The list in sight: another one begins under the page's head. */
  get place(): string {
    return `${this.area} ${this.side} ${this.sides?.[this.side].tabs.index}`
  }
  private get coins() {
    return Object.values(this.sides ?? {}).flatMap(({ coins }) => coins)
  }

  /** Another filter keeps to certified merchants only where the fiat is CNY. */
  private showEverybody(): void {
    if (otcFilter.currency?.showName !== 'CNY') for (const ads of this.coins) ads.onlyCertified = false
  }

  /** The markets, and what one can pay with. */
  readonly load = async (): Promise<void> => {
    this.failed = false
    const [hasPayWays, reply] = await Promise.all([payWays.initPaywayInfo(), getMarkets({ showErrorToast: false })])
    if (!this.mounted) return
    const { basicCoins = [], transArea, transPairs = [] } = reply ?? {}
    const fiats = sortByTransAreaToCurrencyList(basicCoins, transArea)
    this.failed = !hasPayWays || !fiats.length
    if (this.failed) return
    this.fiats = fiats
    otcFilter.chooseCurrency(fiats[0])
    this.express = sides.map((side) => new ExpressSide(side, transPairs))
    const offers = (side: Side) => new OtcSide(side, transPairs, this.#coin)
    this.sides = { buy: offers('buy'), sell: offers('sell') }
  }

  show({ area, side, coin }: SwitchTradingAreaEvent): void {
    this.area = area
    if (side) this.shown[area].select(sides.indexOf(side))
    if (!coin) return
    this.#coin = coin
    for (const side of Object.values(this.sides ?? {})) side.show(coin)
  }
}

/** The market where people trade coins for money among themselves. */
export const OTCHomePage = page(
  (props: Props) => new OTCHomePageState(props),
  (page) => {
    const isExpress = page.area === 'express'
    return (
      <main className={`flex h-full flex-col ${isExpress ? 'bg-dark02' : 'bg-dark01'}`}>
        <FloatingHeader header={<OTCHomeAppBar page={page} />} about={page.place}>
          {page.sides && page.express ? (
            <KeptViews index={isExpress ? 0 : 1}>
              <CommonTabBarView tabs={page.shown.express}>
                {page.express.map((side) => (
                  <OTCShortcutContentPage key={side.side} {...side} />
                ))}
              </CommonTabBarView>
              <KeptViews index={page.shown.p2p.index}>
                {sides.map((side) => page.sides && <OTCOptionalContentPage key={side} side={page.sides[side]} />)}
              </KeptViews>
            </KeptViews>
          ) : page.failed ? (
            <CommonStatusView status="networkError" onRetry={page.load} />
          ) : (
            <LoadingView />
          )}
        </FloatingHeader>
      </main>
    )
  },
)
