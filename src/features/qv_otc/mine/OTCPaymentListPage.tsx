import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { OTCFrame } from '../component/OTCFrame'
import { PayWayIcon } from '../component/PayWayIcon'
import { showPicture } from '../component/showPicture'
import { AccountsReply, type QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { openPaymentSetPage } from '../openPages'
import { payWayName, payWayOf, payWays } from '../store/QVOtcPayWayStore'
import { ask } from '../utils/alerts'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { isVerified } from '../utils/QVECheckingUtils'
import { addPaymentAccount } from './addPaymentAccount'

const Edit = images['icon_edit.png']
const Code = images['icon_qrcode_white.png']

class OTCPaymentListPageState extends PageState {
  accounts?: readonly QVOtcUserAccount[] = undefined
  failed = false
  /** Who is not verified can't add accounts. */
  mayAdd = false

  constructor(
    readonly isChoice = false,
    public chosen?: number,
  ) {
    super()
  }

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
    if (await addPaymentAccount(this.accounts ?? [])) await this.load()
  }

  async open(account: QVOtcUserAccount): Promise<void> {
    const payWay = payWayOf(account.type)
    if (payWay && (await openPaymentSetPage({ payWay, account }))) await this.load()
  }
}

interface Props {
  /** The user picks one of them, with which the page ends. */
  isChoice?: boolean
  /** The account marked at first. */
  chosen?: number
  close?: (accounts?: readonly QVOtcUserAccount[]) => void
}

/** Where others send money to the user. */
export const OTCPaymentListPage = page(
  ({ isChoice, chosen }: Props) => new OTCPaymentListPageState(isChoice, chosen),
  (page, { isChoice, close }) => (
    <OTCFrame
      title={localized('收款方式')}
      button={localized(isChoice ? '确定' : '添加收款方式')}
      disabled={!page.mayAdd || !page.accounts}
      onButton={() => (isChoice ? close?.(page.accounts?.filter(({ id }) => id === page.chosen)) : page.add())}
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
        {page.isChoice ? (
          <CommonSelectBox
            aria-label={account.account}
            value={page.chosen === account.id}
            onChange={() => {
              page.chosen = account.id
            }}
            className="ml-auto size-20"
          />
        ) : (
          <button
            type="button"
            aria-label={`${localized('编辑')} ${account.account}`}
            className="-my-14 -mr-12 ml-auto grid size-44 place-items-center text-gray02"
            onClick={() => page.open(account)}
          >
            <Edit className="size-16" />
          </button>
        )}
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
