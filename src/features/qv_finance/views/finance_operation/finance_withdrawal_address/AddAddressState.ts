import { observed, PageState } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { askSecurity } from 'qv_common/mixin/askSecurity'
import { Attempt } from 'qv_common/utils/Attempt'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../../common/localized'
import { requestGetCoinAddress } from '../../../model/deposit'
import { requestCoinInfo, requestCreateWithdrawAddress, type WithdrawCoin } from '../../../model/withdrawal'

/** What an address of one coin consists of. Another coin gets another form. */
class AddressForm {
  chains?: readonly WithdrawCoin[] = undefined
  chain?: WithdrawCoin = undefined
  /** Of the coin's own address at the exchange: "address", or "account" and "accountMemo". Missing until known. */
  kinds?: readonly string[] = undefined

  constructor(readonly coin: string) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    await Promise.all([
      requestCoinInfo(this.coin).then((info) => {
        this.chains = info?.withdrawCoins
        this.chain ??= info?.withdrawCoins?.[0]
      }),
      requestGetCoinAddress(this.coin).then((reply) => {
        this.kinds = reply?.rechargeAddrs.map(({ key }) => key)
      }),
    ])
  }

  get isAccount(): boolean {
    return !!this.kinds && !this.kinds.includes('address')
  }

  get hasMemo(): boolean {
    return !!this.kinds?.includes('accountMemo')
  }
}

export class AddAddressState extends PageState {
  readonly address = new TextController()
  readonly memo = new TextController()
  readonly note = new TextController()
  readonly attempt = new Attempt()
  isWhite = true
  form: AddressForm

  constructor(
    coin: string,
    private readonly close: (isSaved: boolean) => void,
  ) {
    super()
    this.form = new AddressForm(coin)
  }

  override initState(): void {
    void this.form.load()
  }

  changeCoin(coin: string): void {
    this.form = new AddressForm(coin)
    void this.form.load()
  }

  /** A scanned text; an account and its memo stand together in one, as account_memo. */
  take(text: string): void {
    const [account = '', memo = text] = text.split('_')
    if (!this.form.isAccount && text.includes('_')) CommonToast.show(localized('非法地址，请重试！'))
    else if (this.form.isAccount) [this.address.text, this.memo.text] = [account, memo]
    else this.address.text = text
  }

  get canSave(): boolean {
    return !!this.address.text.trim() && !!this.note.text.trim() && !this.attempt.isRunning
  }

  readonly save = () =>
    this.attempt.run(async () => {
      const { form } = this
      const [address, accountMemo] = [this.address.text.trim(), this.memo.text.trim()]
      // Without it nobody knows what the exchange would take the text for.
      if (!form.kinds) await form.load()
      if (!form.kinds) {
        CommonToast.show(commonLocalized('network_connect_fail'))
        return
      }
      const proofs = await askSecurity('1099', { isWithdraw: true, sendCodeCurrency: form.coin })
      if (!proofs || !this.mounted) return
      const isSaved = await requestCreateWithdrawAddress({
        currencyType: form.coin,
        remark: this.note.text.trim(),
        isWhite: this.isWhite ? '1' : '2',
        ...proofs,
        ...(form.isAccount ? { account: address, accountMemo } : { address }),
        ...(form.chain && { blockChain: String(form.chain.fatherFundsType) }),
      })
      if (isSaved) this.close(true)
    })
}
