import { reaction, when } from 'mobx'
import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { jumpQVUserCenterSafeCenterPage } from 'qv_common/mixin/CommonWithdrawValidationMixin'
import { checkIsOpen, validationText } from 'qv_common/mixin/EWithdrawalValidationType'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { Newest } from 'qv_common/utils/Newest'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { checkAdvancedAuthen } from '../../actions/QVECheckingUtils'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { bankNameOf, getAccounts, getBankList, type QVBankModel } from '../../calls/accounts'
import { requestUserDetail } from '../../calls/people'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { openPaymentSetPage, openPayWayListPage } from '../../openPages'
import { payWayName, payWayOf, payWays, unknownPayWay } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { PayWayIcon } from '../../widgets/PayWayIcon'
import { showPicture } from '../../widgets/showPicture'

interface Props {
  /** With a check box the user picks several, with a radio button one; otherwise accounts are added and opened. */
  type?: 'page' | 'checkbox' | 'radio'
  /** The account marked at first. */
  chosen?: Id
  /** Gets what was picked, in the order of the taps. */
  close: (accounts?: readonly QVOtcUserAccount[]) => void
}

export class OTCPaymentListPageState extends PageState {
  accounts?: readonly QVOtcUserAccount[] = undefined
  banks?: readonly QVBankModel[] = undefined
  /** The numbers of those picked. */
  chosen: readonly Id[]
  failed = false
  /** Who is not verified neither adds nor picks accounts. */
  isBarred = false
  /** Nobody could tell whether the user is verified. */
  isUnknown = false
  readonly #newest = new Newest()

  constructor(private readonly props: Props) {
    super()
    this.chosen = props.chosen === undefined ? [] : [props.chosen]
  }

  override initState(): void {
    // The form of an account needs the user's name.
    void otcSession().getOtcUserInfo()
    payWays.loadFor(this)
    void this.load()
    // The page that adds or deletes an account may be left before the answer comes.
    this.own(
      reaction(
        () => moneyMoves.count,
        () => void this.renew(),
      ),
    )
    void this.checkUser()
  }

  readonly retry = () => Promise.all([this.load(), this.isUnknown && this.checkUser()])

  readonly load = async (): Promise<void> => {
    const counts = this.#newest.ask()
    const [accounts, banks] = await Promise.all([getAccounts({ showErrorToast: false }), getBankList()])
    this.banks = banks ?? this.banks
    if (!counts()) return
    this.accounts = accounts ?? this.accounts
    this.failed = !accounts
  }

  private async checkUser(): Promise<void> {
    const detail = await requestUserDetail()
    // Who has gone on to another page is told when they are back, and who has left nothing any more.
    await when(() => this.visible || !this.mounted)
    if (!this.mounted) return
    this.isUnknown = !detail
    this.isBarred = !detail || !checkAdvancedAuthen(detail)
    if (this.isBarred || checkIsOpen('password', QVUserInfoManager.sharedInstance.user)) return
    const text = commonLocalized('您尚未设置', { $names: validationText('password') })
    const goesOn = await QVCommonHintDialog.showWithIcon<boolean>(text, {
      barrierDismissible: false,
      actionList: [
        QVCommonHintAction.cancel({ onTap: (close) => close(false) }),
        QVCommonHintAction.sure(commonLocalized('去设置'), {
          onTap: async (close) => {
            // Who comes back without one is still asked.
            if (await jumpQVUserCenterSafeCenterPage('password')) close(true)
          },
        }),
      ],
    })
    if (!goesOn) this.props.close()
  }

  pick({ id }: QVOtcUserAccount): void {
    if (this.props.type === 'radio') this.chosen = [id]
    else if (!this.chosen.includes(id)) this.chosen = [...this.chosen, id]
  }

  confirm(): void {
    this.props.close(this.chosen.flatMap((id) => this.accounts?.find((account) => account.id === id) ?? []))
  }

  async add(): Promise<void> {
    await openPayWayListPage()
    await this.renew()
  }

  async open(account: QVOtcUserAccount): Promise<void> {
    await openPaymentSetPage({ payWay: payWayOf(account.type) ?? unknownPayWay(account.type), account })
    await this.renew()
  }

  /** Accounts may have been added, changed or deleted. */
  private async renew(): Promise<void> {
    this.#newest.change()
    await this.load()
  }
}

/** Where others send money to the user. */
export const OTCPaymentListPage = page(
  (props: Props) => new OTCPaymentListPageState(props),
  (page, { type = 'page' }) => {
    const { accounts, isBarred, failed, isUnknown } = page
    const isPage = type === 'page'
    return (
      <CommonPage
        title={localized('收款方式')}
        useLargeTitle={false}
        centerTitle
        footer={
          <CommonButton
            disabled={isBarred || !(isPage || accounts)}
            onClick={() => (isPage ? page.add() : page.confirm())}
          >
            {localized(isPage ? '添加收款方式' : '确定')}
          </CommonButton>
        }
      >
        {accounts?.map((account) => (
          <Account key={account.id} page={page} account={account} isPage={isPage} />
        ))}
        {accounts?.length === 0 && <NoAccounts />}
        {failed || isUnknown ? (
          <CommonStatusView status="networkError" onRetry={page.retry} />
        ) : (
          !accounts && <LoadingView />
        )}
      </CommonPage>
    )
  },
)

const Cards = images['icon_payment_no_data.png']

const NoAccounts = observer(() => (
  <div className="flex flex-col items-center gap-24 px-24 pt-80 text-center text-14 text-gray02">
    <Cards className="size-80" strokeWidth={1} />
    <p className="text-pretty">
      {localized('绑定的收款方式，仅在您卖币时展示给买家岚石无权自动扣款且不会泄漏您的隐私')}
    </p>
  </div>
))

const Edit = images['icon_edit.png']
const Code = images['icon_code.png']

interface AccountProps {
  page: OTCPaymentListPageState
  account: QVOtcUserAccount
  isPage: boolean
}

const Account = observer(({ page, account, isPage }: AccountProps) => {
  const { type, realName, bankName, address, note, signleAddress, swftCode, realUrl } = account
  const lines = [bankNameOf(bankName, page.banks), address, note, signleAddress, swftCode].filter(Boolean)
  const content = (
    <>
      <span className="flex items-center gap-8 font-medium text-16 text-white01">
        <PayWayIcon type={type} />
        {payWayName(payWayOf(type))}
        <span className="ml-auto">
          {isPage ? (
            <button
              type="button"
              aria-label={`${localized('编辑')} ${account.account}`}
              className="-my-14 -mr-12 grid size-44 place-items-center text-gray02"
              onClick={() => page.open(account)}
            >
              <Edit className="size-16" />
            </button>
          ) : (
            <CommonSelectBox
              aria-label={account.account}
              value={page.chosen.includes(account.id)}
              onChange={() => page.pick(account)}
              className="size-20"
            />
          )}
        </span>
      </span>
      {realName && <span>{realName}</span>}
      {account.account && <b className="break-words font-medium text-white01">{account.account}</b>}
      {lines.map((line, index) => (
        <span key={index} className="break-words">
          {line}
        </span>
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
    </>
  )
  const look = 'flex flex-col gap-6 border-dark04 border-b py-14 text-14 text-gray02'
  // A tap anywhere picks it.
  // biome-ignore lint/a11y/noLabelWithoutControl: the box is inside
  return isPage ? <section className={look}>{content}</section> : <label className={look}>{content}</label>
})
