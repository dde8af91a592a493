import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { listOf, record, text } from 'platform/read'
import { ImagePickerHandler } from 'qv_common/dialog/ImagePickerHandler'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { TextController } from 'qv_common/widgets/TextController'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { OTCFrame } from '../component/OTCFrame'
import type { QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { payWayName, type QVOtcPayWay } from '../store/QVOtcPayWayStore'
import { otcSession } from '../store/session'
import { askProofs } from '../utils/askProofs'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { sendOnce } from '../utils/sendOnce'

const Upload = images['icon_upload.png']

const labels = {
  realName: '姓名',
  account: '账号',
  bankName: '银行名称',
  address: '支行名称',
  note: '交易备注（选填）',
  swftCode: 'SWIFT码（选填）',
} as const
type Field = keyof typeof labels
/** Some wallets go by phone number, and a bank abroad has an address in place of a branch. */
function titleOf(field: Field, { type, accountType }: QVOtcPayWay) {
  if (field === 'account' && type === 3 && accountType > 21) return '电话号码'
  if (field === 'account' && type < 3) return '银行账号'
  return field === 'address' && type === 2 ? '银行地址' : labels[field]
}
const optional: Field[] = ['note', 'swftCode']

/** What an account of a pay way consists of, in the order of the form. */
function fieldsOf({ type, accountType }: QVOtcPayWay): Field[] {
  if (type === 1)
    return ['realName', 'account', 'bankName', ...(accountType === 21 ? [] : ['address' as const]), 'note']
  return type === 2 ? ['realName', 'bankName', 'account', 'address', 'swftCode'] : ['realName', 'account']
}
/** Wallets that go by phone number need no payment code. */
const needsCode = ({ type, accountType }: QVOtcPayWay) => type === 3 && accountType < 22

const Banks = record({ rechargeBanks: listOf(record({ name: text })) })

class OTCPaymentSetPageState extends PageState {
  readonly fields: readonly (readonly [Field, TextController])[]
  /** The picture of the payment code. */
  code?: { filePath?: string; url?: string } = undefined

  constructor(
    private readonly close: (isChanged: boolean) => void,
    readonly payWay: QVOtcPayWay,
    /** One that the exchange has; it can only be deleted. */
    readonly account?: QVOtcUserAccount,
  ) {
    super()
    this.fields = fieldsOf(payWay).map((field) => {
      const controller = new TextController()
      controller.text = account?.[field] ?? ''
      return [field, controller] as const
    })
    if (account?.realUrl) this.code = { filePath: undefined, url: account.realUrl }
  }

  override initState(): void {
    if (!this.account) void this.fillInName()
  }

  private async fillInName(): Promise<void> {
    const user = otcSession().user ?? (await otcSession().requestMerchantInfo())
    const name = this.fields.find(([field]) => field === 'realName')?.[1]
    if (name && !name.text) name.text = user?.realName ?? ''
  }

  get isComplete(): boolean {
    const isFilled = this.fields.every(([field, { text }]) => text.trim() || optional.includes(field))
    return isFilled && (!needsCode(this.payWay) || !!this.code?.filePath)
  }

  async chooseBank(field: TextController): Promise<void> {
    const payType = this.payWay.accountType === 21 ? '21' : undefined
    const params = { version: '', uses: '1', payType }
    const banks = (await OTCNetworkUtils.ask('getRechargeBank', params, Banks))?.rechargeBanks ?? []
    const items = banks.map(({ name }) => ({ identify: name, text: name }))
    field.text = (await QVActionDialog.show(items, field.text)) ?? field.text
  }

  async chooseCode(): Promise<void> {
    const { smaller } = (await ImagePickerHandler.showDialog()) ?? {}
    const [sent] = (smaller && (await uploadPictures([smaller], { type: '7', page: this }))) || []
    this.code = sent ?? this.code
  }

  /** Sends the new account. */
  async save(): Promise<void> {
    const proofs = await askProofs('safe', 'dynamic')
    if (!proofs) return
    const filled = this.fields.filter(([, { text }]) => text.trim()).map(([field, { text }]) => [field, text.trim()])
    await this.finish('setOtcAccount', {
      bankRid: '0',
      bankId: '0',
      type: String(this.payWay.accountType),
      ...Object.fromEntries(filled),
      payQRCodeUrl: this.code?.filePath,
      realUrl: this.code?.url,
      ...proofs,
    })
  }

  async remove({ id, type }: QVOtcUserAccount): Promise<void> {
    if (!(await QVCommonHintDialog.showDefaultWithIcon({ content: localized('你确定要删除这个收款方式吗？') }))) return
    const proofs = await askProofs('safe', 'dynamicOrGoogle')
    if (proofs) await this.finish('deleteOtcAccount', { type: String(type), accountId: String(id), ...proofs })
  }

  /** Back to the list, which then shows how things stand. */
  private async finish(method: string, params: Record<string, string | undefined>): Promise<void> {
    const look = { title: localized('common.look'), open: () => this.close(true) }
    if (await sendOnce(method, params, () => true, { look, saysDone: true })) this.close(true)
  }
}

interface Props {
  payWay: QVOtcPayWay
  account?: QVOtcUserAccount
  /** Hears whether the list of accounts is another one now. */
  close: (isChanged: boolean) => void
}

const Delete = images['icon_delete.png']

/** Adds an account to which others can send money, or shows one. */
export const OTCPaymentSetPage = page(
  ({ payWay, account, close }: Props) => new OTCPaymentSetPageState(close, payWay, account),
  (page, { payWay, account }) => (
    <OTCFrame
      title={`${localized(account ? '编辑' : '添加')} ${payWayName(payWay)}`}
      actions={
        account && (
          <AppBarButton aria-label={localized('删除')} onClick={() => page.remove(account)}>
            <Delete className="size-20" />
          </AppBarButton>
        )
      }
      button={account ? undefined : localized('保存')}
      disabled={!page.isComplete}
      onButton={() => page.save()}
      tips={<p className="text-12 text-gray02">{localized('payment.own_account')}</p>}
    >
      {page.fields.map(([field, controller]) => {
        const isBank = field === 'bankName' && payWay.type === 1
        return (
          <CommonTextField
            key={field}
            title={localized(titleOf(field, payWay))}
            controller={controller}
            disabled={!!account}
            readOnly={isBank}
            placeholder={isBank ? localized('common.choice_default') : undefined}
            onClick={() => isBank && page.chooseBank(controller)}
          />
        )
      })}
      {payWay.type === 3 && (!account || account.realUrl) && <Code page={page} />}
    </OTCFrame>
  ),
)

const Code = observer(({ page }: { page: OTCPaymentSetPageState }) => (
  <div className="text-14 text-gray02">
    <h2 className="flex min-h-40 items-center font-medium">
      {localized(needsCode(page.payWay) ? '收款二维码' : '收款二维码（选填）')}
    </h2>
    <button
      type="button"
      aria-label={localized('收款二维码')}
      className="grid size-100 place-items-center overflow-hidden rounded-4 bg-dark03"
      disabled={!!page.account}
      onClick={() => page.chooseCode()}
    >
      <CommonImage
        src={page.code?.url}
        className="size-full object-contain"
        placeholder={<Upload className="size-24" strokeWidth={1.5} />}
      />
    </button>
  </div>
))
