import { PageState, page } from 'platform/PageState'
import { number, record } from 'platform/read'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { OTCFrame } from '../component/OTCFrame'
import { requestUserDetail } from '../model/QVOtcUser'
import { openWireOrderPage, openWireOrdersPage } from '../openPages'
import { ask } from '../utils/alerts'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { isVerified } from '../utils/QVECheckingUtils'
import { sendOnce } from '../utils/sendOnce'
import { ChannelRow, MoneyField, Unit } from './parts'
import { QVOtcC2cAdModel } from './WireOrder'

const Records = images['icon_history.png']
const Placed = record({ id: number })

export class WirePurchaseState extends PageState {
  readonly money = new TextController()
  ad?: QVOtcC2cAdModel = undefined
  status: 'loading' | 'normal' | 'noData' | 'networkError' = 'loading'

  constructor(money: string) {
    super()
    this.money.text = money
  }

  override initState(): void {
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.status = 'loading'
    const reply = await OTCNetworkUtils.ask('getC2cAd', {}, (data) => ({ ad: QVOtcC2cAdModel(data) }))
    this.ad = reply?.ad
    this.status = !reply ? 'networkError' : reply.ad?.id && reply.ad.price ? 'normal' : 'noData'
  }

  get most(): number {
    return Math.min(this.ad?.maxMoney ?? 0, this.ad?.remainMoney ?? 0)
  }
  get isOutside(): boolean {
    const { text } = this.money
    return text !== '' && !(Number(text) <= this.most && Number(text) >= (this.ad?.minMoney ?? 0) && Number(text) > 0)
  }
  get receives(): string {
    const { text } = this.money
    return text && this.ad?.price ? StringUtil.withDecimal(StringUtil.divideDecStr(text, String(this.ad.price)), 2) : ''
  }
  get limits(): string {
    return localized('credit_card_recharge.limit_range', {
      '${minMoney}': String(this.ad?.minMoney ?? '--'),
      '${maxMoney}': this.most ? String(this.most) : '--',
    })
  }

  async submit(): Promise<void> {
    const { ad, receives } = this
    if (!ad?.id || !ad.price) return
    if (!QVUserInfoManager.sharedInstance.isLogin) {
      await QVModuleService.pushPage('qv_login', 'LoginPage')
      return
    }
    if (this.isOutside) {
      CommonToast.show(this.limits)
      return
    }
    if (!(await isVerified('home.otc_advanced_hint')) || !(await this.hasEmail())) return
    const params = {
      adId: String(ad.id),
      price: StringUtil.doubleText(String(ad.price)),
      amount: receives,
      money: this.money.text,
    }
    const order = await sendOnce('c2cUsdOrder', params, Placed, {
      look: { title: localized('order.see_order'), open: openWireOrdersPage },
    })
    if (order) await openWireOrderPage({ orderId: order.id })
  }

  private async hasEmail(): Promise<boolean> {
    const detail = await requestUserDetail()
    if (!detail || detail.email) return !!detail
    if (await ask(localized('home.needs_email'), localized('common.go_setting')))
      await QVModuleService.pushPage('qv_usercenter', 'SafeAuth', { authType: 'email' })
    return false
  }
}

/** Buying USDT with dollars that go by wire. */
export const WirePurchasePage = page(
  ({ money }: { money: string }) => new WirePurchaseState(money),
  (page) => {
    const isLogin = QVUserInfoManager.sharedInstance.isLogin
    const { status } = page
    return (
      <OTCFrame
        title={localized('new.wire_transfer')}
        actions={
          <AppBarButton
            aria-label={localized('credit_card_recharge.order_records')}
            onClick={() => (isLogin ? openWireOrdersPage() : QVModuleService.pushPage('qv_login', 'LoginPage'))}
          >
            <Records className="size-20" />
          </AppBarButton>
        }
        button={status === 'normal' ? localized(isLogin ? 'new.continue' : '登录') : undefined}
        disabled={!!isLogin && !page.money.text}
        onButton={() => page.submit()}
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
            <MoneyField controller={page.money}>
              <Unit>USD</Unit>
            </MoneyField>
            <p className={`text-12 ${page.isOutside ? 'text-red' : 'text-gray02'}`}>{page.limits}</p>
            <h2 className="mt-8 text-gray02">{localized('confirm.purchase')}</h2>
            <div className="flex h-50 items-center rounded-4 bg-dark03 pl-10 text-16">
              <span className="flex-1">
                {page.receives || (
                  <span className="text-14 text-dark06">
                    {localized('credit_card_recharge.automatic_conversion_tips')}
                  </span>
                )}
              </span>
              <Unit>USDT</Unit>
            </div>
            <h2 className="mt-8 text-gray02">{localized('credit_card_recharge.payment_channel')}</h2>
            <ChannelRow name={`SWIFT ${localized('new.wire_transfer')}`} note="" isChosen />
          </>
        )}
      </OTCFrame>
    )
  },
)
