import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { OTCFrame } from '../component/OTCFrame'
import { PayWayIcon } from '../component/PayWayIcon'
import { showPicture } from '../component/showPicture'
import { otcFilter } from '../home/QVOtcHomeFilterItem'
import { AccountsReply, type QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { openPaymentSetPage } from '../openPages'
import { payWayName, payWayOf, payWays, payWaysFor, type QVOtcPayWay } from '../store/QVOtcPayWayStore'
import { otcSession } from '../store/session'
import { ask, notice } from '../utils/alerts'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { isVerified } from '../utils/QVECheckingUtils'

const Edit = images['icon_edit.png']
const Code = images['icon_qrcode_white.png']

class OTCPaymentListPageState extends PageState {
  accounts?: readonly QVOtcUserAccount[] = undefined
  failed = false
  /** Who is not verified can't add accounts. */
  mayAdd = false

  override initState(): void {
    void payWays.load()
    void this.load()
    void this.checkUser()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const reply = await OTCNetworkUtils.ask('getOtcUserAccount', {}, AccountsReply)
    this.accounts = reply?.userAccount ?? this.accounts
    this.failed = !reply
  }

  private async checkUser(): Promise<void> {
    this.mayAdd = await isVerified('home.otc_advanced_hint')
    if (!this.mayAdd || QVUserInfoManager.sharedInstance.user.isHadSecurePassword === '1') return
    if (await ask(localized('payment.needs_password'), localized('common.go_setting')))
      await QVModuleService.pushPage('qv_usercenter', 'PassWordPage', { passwordType: 'payPasswordSet' })
  }

  async add(): Promise<void> {
    const items = payWaysFor(otcFilter.currency?.showName).map((identify) => ({
      identify,
      text: payWayName(identify),
      icon: <PayWayIcon type={identify.accountType} />,
    }))
    const payWay = await QVActionDialog.show(items)
    if (!payWay) return
    if (await this.isFull(payWay)) await notice(localized('payment.toast.not_support_more_payment'))
    else if (await openPaymentSetPage({ payWay })) await this.load()
  }

  /** Three accounts of a bank, one of anything else; certified merchants have as many as they like. */
  private async isFull({ accountType }: QVOtcPayWay): Promise<boolean> {
    const count = this.accounts?.filter(({ type }) => type === accountType).length ?? 0
    if (count < (accountType === 1 || accountType === 21 ? 3 : 1)) return false
    const { type = 0 } = otcSession().user ?? (await otcSession().requestMerchantInfo()) ?? {}
    return type < 3
  }

  async open(account: QVOtcUserAccount): Promise<void> {
    const payWay = payWayOf(account.type)
    if (payWay && (await openPaymentSetPage({ payWay, account }))) await this.load()
  }
}

/** Where others send money to the user. */
export const OTCPaymentListPage = page(
  () => new OTCPaymentListPageState(),
  (page) => (
    <OTCFrame
      title={localized('收款方式')}
      button={localized('添加收款方式')}
      disabled={!page.mayAdd || !page.accounts}
      onButton={() => page.add()}
    >
      {page.accounts?.map((account) => <Account key={account.id} page={page} account={account} />) ??
        (page.failed ? <CommonStatusView status="networkError" onRetry={page.load} /> : <LoadingView />)}
      {page.accounts?.length === 0 && <CommonStatusView status="noData" text={localized('payment.empty')} />}
    </OTCFrame>
  ),
)

const Account = observer(({ page, account }: { page: OTCPaymentListPageState; account: QVOtcUserAccount }) => {
  const { type, realName, bankName, address, note, signleAddress, swftCode, realUrl } = account
  return (
    <section className="flex flex-col gap-6 border-dark04 border-b py-14 text-gray02">
      <h2 className="flex items-center gap-8 font-medium text-16 text-white01">
        <PayWayIcon type={type} />
        {payWayName(payWayOf(type))}
        <button
          type="button"
          aria-label={`${localized('编辑')} ${account.account}`}
          className="-my-14 -mr-12 ml-auto grid size-44 place-items-center text-gray02"
          onClick={() => page.open(account)}
        >
          <Edit className="size-16" />
        </button>
      </h2>
      <p>{realName}</p>
      <p className="break-words font-medium text-white01">{account.account}</p>
      {[bankName, address, note, signleAddress, swftCode].filter(Boolean).map((line) => (
        <p key={line}>{line}</p>
      ))}
      {realUrl && (
        <button
          type="button"
          aria-label={localized('收款二维码')}
          className="relative w-24 text-white01 after:absolute after:-inset-10"
          onClick={() => showPicture(realUrl, localized('收款二维码'))}
        >
          <Code className="size-24" />
        </button>
      )}
    </section>
  )
})
