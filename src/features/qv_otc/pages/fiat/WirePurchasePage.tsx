import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { Newest } from 'qv_common/utils/Newest'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { signedIn } from 'qv_common/utils/signedIn'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { checkAdvancedAuthen, checkBindEmail } from '../../actions/QVECheckingUtils'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { getWireOffer, placeWireOrder, type QVOtcC2cAdModel } from '../../calls/fiat'
import { requestUserDetail } from '../../calls/people'
import { openWireOrderPage, openWireOrdersPage } from '../../openPages'
import { ChannelHeading, ChannelRow, MoneyField, ReceiveBox, Tip, Unit } from './parts'

const Records = images['icon_history.png']
const Wire = images['icon_T:t.png']
const openRecords = signedIn(() => openWireOrdersPage())

export class WirePurchaseState extends PageState {
  readonly money = new TextController()
  ad?: QVOtcC2cAdModel = undefined
  status: 'loading' | 'normal' | 'noData' | 'networkError' = 'loading'
  readonly #newest = new Newest()

  constructor(money: string) {
    super()
    this.money.text = money
  }

  override initState(): void {
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    if (!this.ad) this.status = 'loading'
    const counts = this.#newest.ask()
    const ad = await getWireOffer()
    if (!counts()) return
    this.ad = ad
    this.status = !this.ad ? 'networkError' : this.ad.id === undefined ? 'noData' : 'normal'
  }

  private get most(): number {
    return Math.min(this.ad?.maxMoney ?? 0, this.ad?.remainMoney ?? 0)
  }
  get isOverLimit(): boolean {
    const { text } = this.money
    const money = StringUtil.toNumber(text)
    return text !== '' && (money > this.most || money < (this.ad?.minMoney ?? 0))
  }
  get limits(): string {
    return localized('credit_card_recharge.limit_range', {
      '${minMoney}': String(this.ad?.minMoney ?? '--'),
      '${maxMoney}': this.most ? String(this.most) : '--',
    })
  }
  /** The coins, cut to cents; '' without an amount or a price. */
  get receives(): string {
    const { text } = this.money
    if (!text || !this.ad?.price) return ''
    const coins = StringUtil.divideDecStr(text, String(this.ad.price))
    return StringUtil.doubleText(StringUtil.withDecimal(coins, 2, { filterZero: true }))
  }

  readonly submit = signedIn(async (): Promise<void> => {
    const { ad, receives, money } = this
    if (this.isOverLimit || !ad?.price) {
      CommonToast.show(ad?.price ? this.limits : localized('credit_card_recharge.get_price_failed'))
      return
    }
    const isHere = stillHere()
    const detail = await requestUserDetail({ showLoading: true })
    // Who leaves in time has ordered nothing.
    if (!detail || !isHere() || !checkAdvancedAuthen(detail) || !checkBindEmail(detail)) return
    const params = { adId: String(ad.id), price: String(ad.price), amount: receives, money: money.text }
    const order = await placeWireOrder(params, { title: localized('order.see_order'), open: openWireOrdersPage })
    if (order && isHere()) void openWireOrderPage({ orderId: order.id })
    else if (order) CommonToast.show(localized('order.placed'))
    // Less is left now, or the price was another.
    this.#newest.change()
    await this.load()
  })
}

/** Buying USDT with dollars that go by wire. */
export const WirePurchasePage = page(
  ({ money }: { money: string }) => new WirePurchaseState(money),
  (page) => {
    const isLogin = !!QVUserInfoManager.sharedInstance.isLogin
    const { status, money, ad } = page
    return (
      <CommonPage
        title={localized('new.wire_transfer')}
        useLargeTitle={false}
        centerTitle
        actions={
          <AppBarButton aria-label={localized('credit_card_recharge.order_records')} onClick={() => openRecords()}>
            <Records className="size-24" />
          </AppBarButton>
        }
        onSubmit={page.submit}
        footer={
          status === 'normal' && (
            <CommonButton type="submit" disabled={isLogin && !money.text}>
              {localized(isLogin ? 'new.continue' : '登录')}
            </CommonButton>
          )
        }
      >
        {status === 'loading' ? (
          <LoadingView />
        ) : status !== 'normal' ? (
          <CommonStatusView
            status={status}
            text={localized('credit_card_recharge.unable_to_purchase_usdt')}
            onRetry={page.load}
          />
        ) : (
          <>
            <MoneyField controller={money}>
              <Unit>USD</Unit>
            </MoneyField>
            <p className={`pt-8 text-12 ${page.isOverLimit ? 'text-main' : 'text-gray02'}`}>{page.limits}</p>
            <ReceiveBox unit={<Unit>USDT</Unit>}>
              {page.receives ? (
                <span className="min-w-0 flex-1 truncate">{page.receives}</span>
              ) : (
                <Tip>
                  {localized(
                    `credit_card_recharge.${money.text && !ad?.price ? 'get_price_failed' : 'automatic_conversion_tips'}`,
                  )}
                </Tip>
              )}
            </ReceiveBox>
            <ChannelHeading />
            <ChannelRow
              icon={<Wire className="size-20 text-gray02" />}
              name={`SWIFT ${localized('new.wire_transfer')}`}
              isChosen
            />
          </>
        )}
      </CommonPage>
    )
  },
)
