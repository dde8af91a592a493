import { PageState } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { follow } from 'qv_common/utils/follow'
import { TabController } from 'qv_common/widgets/TabController'
import { notice } from '../../actions/alerts'
import { askProofs } from '../../actions/askProofs'
import { localized } from '../../assets/localized'
import { getShownPairs } from '../../calls/markets'
import { publishOffer } from '../../calls/offers'
import { type QVOtcHomeTransPairs, type Side, sides } from '../../model/OtcMarkets'
import { isSale, payWaysOf, type QVOtcAdItem } from '../../model/QVOtcAdItem'
import { isAuthMerchant } from '../../model/QVOtcUser'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { openPaymentListPage, openPayWayListPage } from '../../openPages'
import { payWays } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { AdForm, AdMarket } from './AdForm'

/** What the other one must have shown, and its names. */
export const authLevels = {
  11: 'user_home_page.auth_mobile',
  2: 'merchant_applicant_normal.state_auth_identity_title',
} as const
type AuthLevel = keyof typeof authLevels

/** Money in CNY goes by one of these alone. */
export const cnyPayWays: Record<Side, readonly number[]> = { buy: [1, 2, 3, 15], sell: [1, 2, 3] }

export interface SetAdProps {
  /** The offer to change; without one a new one is made. */
  ad?: QVOtcAdItem
  /** Gets the side of the offer that was published. */
  close: (side?: Side) => void
}

export class OTCMerchantSetAdPageState extends PageState {
  readonly tabs: TabController
  readonly forms: Record<Side, AdForm>
  pairs?: readonly QVOtcHomeTransPairs[] = undefined
  /** The market of both forms. */
  market?: AdMarket = undefined
  failed = false
  /** What a buyer of coins must have shown; who sells them is always known. */
  level: AuthLevel = 2
  /** With what the merchant pays, by their numbers. */
  payWays: readonly number[] = []
  /** Where the merchant is paid. */
  accounts: readonly QVOtcUserAccount[] = []

  constructor(readonly props: SetAdProps) {
    super()
    const { ad } = props
    this.tabs = new TabController(ad && !isSale(ad) ? 1 : 0)
    this.forms = { buy: new AdForm('buy', ad), sell: new AdForm('sell', ad) }
    if (!ad) return
    if (isSale(ad)) this.payWays = payWaysOf(ad)
    else if (ad.authLevel === 11) this.level = 11
  }

  override initState(): void {
    this.whileVisible(
      () => [this.market],
      (market) => market && untilDone(5000, () => market.loadAverage()),
    )
    payWays.loadFor(this)
    void otcSession().getOtcUserInfo()
    follow(this, () => [otcSession().assets])
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const { ad } = this.props
    this.pairs = await getShownPairs({}, ad)
    this.failed = !this.pairs
    const pair = ad
      ? this.pairs?.find(({ marketName }) => marketName === ad.marketName)
      : (this.pairs?.find(({ currencyType }) => currencyType === 'DQ') ?? this.pairs?.[0])
    if (pair) this.changeMarket(pair)
  }

  changeMarket(pair: QVOtcHomeTransPairs): void {
    if (pair.marketName === this.market?.pair.marketName) return
    const market = new AdMarket(pair)
    for (const side of sides) this.forms[side].moveTo(market)
    this.market = market
  }

  get side(): Side {
    return sides[this.tabs.index] ?? 'buy'
  }
  get form(): AdForm {
    return this.forms[this.side]
  }
  get isCertified(): boolean {
    const { user } = otcSession()
    return !!user && isAuthMerchant(user)
  }
  get lacksPayWay(): boolean {
    const chosen = this.side === 'buy' ? this.payWays : this.accounts.map(({ type }) => type)
    if (!chosen.length) return true
    return this.market?.pair.exchangeType === 'CNY' && !chosen.some((type) => cnyPayWays[this.side].includes(type))
  }

  async chooseCoin(): Promise<void> {
    const coins = [...new Set(this.pairs?.map(({ currencyType }) => currencyType))]
    const items = coins.map((identify) => ({ identify, text: identify }))
    const now = this.market?.pair.currencyType
    const coin = await QVActionDialog.show(items, now, { maxHeight: 400 })
    const pair = this.pairs?.find(({ currencyType }) => currencyType === coin)
    if (pair && coin !== now) this.changeMarket(pair)
  }

  async chooseFiat(): Promise<void> {
    const now = this.market?.pair
    const own = this.pairs?.filter(({ currencyType }) => currencyType === now?.currencyType) ?? []
    const items = own.map((identify) => ({ identify, text: identify.exchangeType }))
    const pair = await QVActionDialog.show(items, now, { maxHeight: 400 })
    if (!pair) return
    const open = otcSession().user?.flatcurrency?.split(',')
    if (open && !open.includes(pair.exchangeType)) await notice(localized('tips.open_fiat_area_permissions'))
    else this.changeMarket(pair)
  }

  async chooseLevel(): Promise<void> {
    const offered = this.side === 'sell' ? ([11, 2] as const) : ([2] as const)
    const items = offered.map((identify) => ({ identify, text: localized(authLevels[identify]) }))
    const level = await QVActionDialog.show<AuthLevel>(items, this.side === 'sell' ? this.level : 2)
    if (level && this.side === 'sell') this.level = level
  }

  async choosePayment(): Promise<void> {
    if (this.side === 'buy') {
      const chosen = await openPayWayListPage({ isChoice: true, fiat: this.market?.pair.exchangeType })
      this.payWays = chosen?.map(({ accountType }) => accountType) ?? this.payWays
    } else this.accounts = (await openPaymentListPage({ type: 'checkbox' })) ?? this.accounts
  }

  readonly publish = async (): Promise<void> => {
    const { ad, close } = this.props
    const { form, side } = this
    if (!form.isComplete || this.lacksPayWay) return
    const proofs = await askProofs('safe', 'dynamicOrGoogle')
    if (!proofs) return
    const isBuy = side === 'buy'
    const params = {
      ...form.params(this.isCertified),
      ...proofs,
      id: ad && String(ad.id),
      authLevel: String(isBuy ? 2 : this.level),
      payWay: (isBuy ? this.payWays : this.accounts.map(({ type }) => type)).join(),
      accountIds: isBuy ? undefined : this.accounts.map(({ id }) => id).join(),
    }
    const look = { title: localized('common.look'), open: () => close(side) }
    if (await publishOffer(params, look)) close(side)
  }
}
