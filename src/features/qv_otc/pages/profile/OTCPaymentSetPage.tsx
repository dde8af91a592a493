import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { ImagePickerHandler } from 'qv_common/dialog/ImagePickerHandler'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextArea } from 'qv_common/widgets/CommonTextArea'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { TextController } from 'qv_common/widgets/TextController'
import { notice } from '../../actions/alerts'
import { askProofs } from '../../actions/askProofs'
import { images } from '../../assets/images'
import { localized, withinLine } from '../../assets/localized'
import { addAccount, bankNameOf, deleteAccount, getAccounts, getBankList, type QVOtcPayWay } from '../../calls/accounts'
import { isAuthMerchant } from '../../model/QVOtcUser'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { openBankSearchPage } from '../../openPages'
import { payWayName } from '../../stores/QVOtcPayWayStore'
import { otcSession } from '../../stores/session'
import { showPicture } from '../../widgets/showPicture'
import { fieldsOf, hasCode, isBank, isOptional, mostAccounts, needsCode, type PaymentField } from './paymentFields'

interface Props {
  payWay: QVOtcPayWay
  /** One that the exchange has; it can only be deleted. */
  account?: QVOtcUserAccount
  /** Hears whether the list of accounts is another one now. */
  close: (isChanged?: boolean) => void
}

export class OTCPaymentSetPageState extends PageState {
  readonly fields: readonly (readonly [PaymentField, TextController])[]
  /** The picture of the payment code. */
  code?: { filePath?: string; url: string } = undefined

  constructor(readonly props: Props) {
    super()
    const { payWay, account } = props
    this.fields = fieldsOf(payWay).map((field) => {
      const controller = new TextController()
      controller.text = account?.[field.name] ?? ''
      return [field, controller] as const
    })
    if (account?.realUrl) this.code = { url: account.realUrl }
  }

  override initState(): void {
    void (this.props.account ? this.nameBank() : this.fillInName())
  }

  private find(wanted: PaymentField['name']): TextController | undefined {
    return this.fields.find(([{ name }]) => name === wanted)?.[1]
  }

  private async fillInName(): Promise<void> {
    const user = await otcSession().getOtcUserInfo()
    const name = this.find('realName')
    if (name && !name.text) name.text = user?.realName ?? ''
  }

  private async nameBank(): Promise<void> {
    const bank = this.find('bankName')
    if (bank) bank.text = bankNameOf(bank.text, await getBankList())
  }

  get isComplete(): boolean {
    const { payWay } = this.props
    const isFilled = this.fields.every(([{ name }, { text }]) => text.trim() || isOptional(name))
    return isFilled && (!needsCode(payWay) || !!this.code?.filePath)
  }

  async chooseBank(field: TextController): Promise<void> {
    const bank = await openBankSearchPage({ isVietnam: this.props.payWay.accountType === 21 })
    if (bank) field.text = bank.name
  }

  async chooseCode(): Promise<void> {
    const { smaller } = (await ImagePickerHandler.showDialog()) ?? {}
    const [sent] = (smaller && (await uploadPictures([smaller], { type: '7', page: this }))) || []
    this.code = sent ?? this.code
  }

  /** Whether there is room for one more account of this kind. Certified merchants have as many as they like. */
  private async hasRoom(): Promise<boolean> {
    const accounts = await getAccounts({ showLoading: true })
    if (!accounts) return false
    const { payWay } = this.props
    const count = accounts.filter(({ type }) => type === payWay.accountType).length
    if (count < mostAccounts(payWay)) return true
    const user = await otcSession().getOtcUserInfo()
    if (user && isAuthMerchant(user)) return true
    await notice(localized('payment.toast.not_support_more_payment'))
    return false
  }

  /** Sends the new account. */
  readonly save = async (): Promise<void> => {
    if (!this.isComplete || !(await this.hasRoom()) || !this.mounted) return
    const proofs = await askProofs('safe', 'dynamic')
    if (!proofs) return
    const filled = this.fields.filter(([, { text }]) => text.trim())
    await this.finish(addAccount, {
      bankRid: '0',
      bankId: '0',
      type: String(this.props.payWay.accountType),
      ...Object.fromEntries(filled.map(([{ name }, { text }]) => [name, text.trim()])),
      payQRCodeUrl: this.code?.filePath,
      realUrl: this.code?.url,
      ...proofs,
    })
  }

  async remove({ id, type }: QVOtcUserAccount): Promise<void> {
    if (!(await QVCommonHintDialog.showDefaultWithIcon({ content: localized('你确定要删除这个收款方式吗？') }))) return
    const proofs = await askProofs('safe', 'dynamicOrGoogle')
    if (proofs) await this.finish(deleteAccount, { type: String(type), accountId: String(id), ...proofs })
  }

  /** Back to the list, which then shows how things stand. */
  private async finish(send: typeof addAccount, params: Parameters<typeof addAccount>[0]): Promise<void> {
    const look = { title: localized('common.look'), open: () => this.props.close(true) }
    if (await send(params, look)) this.props.close(true)
  }
}

const Delete = images['icon_delete.png']

/** Adds an account to which others can send money, or shows one. */
export const OTCPaymentSetPage = page(
  (props: Props) => new OTCPaymentSetPageState(props),
  (page, { payWay, account }) => (
    <CommonPage
      title={`${localized(account ? '编辑' : '添加')} ${payWayName(payWay)}`}
      useLargeTitle={false}
      centerTitle
      actions={
        account && (
          <AppBarButton aria-label={localized('删除')} onClick={() => page.remove(account)}>
            <Delete className="size-20" />
          </AppBarButton>
        )
      }
      onSubmit={page.save}
      footer={
        !account && (
          <CommonButton type="submit" disabled={!page.isComplete}>
            {localized('保存')}
          </CommonButton>
        )
      }
    >
      {page.fields.map(([field, controller]) => (
        <Field key={field.name} page={page} field={field} controller={controller} />
      ))}
      {hasCode(payWay) && (!account || account.realUrl) && <Code page={page} />}
      {!account && (
        <p className="mt-auto pt-24 text-12 text-gray02">
          {localized('* 建议您的收款账号为交易数字货币专用，数字货币交易资金单独存放，尽量不要与其他资金混用')}
        </p>
      )}
    </CommonPage>
  ),
)

interface FieldProps {
  page: OTCPaymentSetPageState
  field: PaymentField
  controller: TextController
}

const Field = observer(({ page, field: { name, label }, controller }: FieldProps) => {
  const { payWay, account } = page.props
  const title = localized(label)
  const lower = withinLine(title)
  // What is there can only be read, all of it.
  if (account) return controller.text && <CommonTextArea title={title} controller={controller} rows={1} readOnly />
  if (name === 'bankName' && isBank(payWay))
    return (
      <CommonTextField
        controller={controller}
        title={title}
        placeholder={localized('请选择') + lower}
        readOnly
        onClick={() => page.chooseBank(controller)}
      >
        <Arrow className="mr-10 size-16 shrink-0 text-gray02" />
      </CommonTextField>
    )
  if (name === 'account' && payWay.type > 3) {
    const accountOf = localized('payment.account_of', { '${name}': payWayName(payWay) })
    const placeholder = localized('请输入') + lower
    const given = { controller, title: accountOf, placeholder, maxLength: 500 }
    return <CommonTextArea {...given} autoCorrect="off" autoCapitalize="none" />
  }
  return (
    <CommonTextField
      controller={controller}
      title={title}
      placeholder={localized('请输入') + lower}
      autoCapitalize={name === 'account' ? 'none' : undefined}
      enterKeyHint="done"
    />
  )
})

const Arrow = images['icon_arrow_right_gray.png']
const Upload = images['icon_upload.png']

const Code = observer(({ page }: { page: OTCPaymentSetPageState }) => {
  const { account, payWay } = page.props
  const title = localized(needsCode(payWay) ? '收款二维码' : '收款二维码（选填）')
  return (
    <div className="text-14 text-gray02">
      <h2 className="flex min-h-40 items-center font-medium">{title}</h2>
      <button
        type="button"
        aria-label={localized('收款二维码')}
        className="grid size-100 place-items-center overflow-hidden rounded-4 border border-dark04 bg-dark03"
        onClick={() => (account ? showPicture(account.realUrl, title) : page.chooseCode())}
      >
        <CommonImage
          src={page.code?.url}
          className="size-full bg-[#fff] object-contain"
          placeholder={
            <span className="flex flex-col items-center gap-6 text-12">
              <Upload className="size-24" strokeWidth={1.5} />
              {localized('上传')}
            </span>
          }
        />
      </button>
    </div>
  )
})
