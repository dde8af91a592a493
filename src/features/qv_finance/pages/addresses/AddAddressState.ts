import { observed, PageState } from 'platform/PageState'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { askSecurity } from 'qv_common/mixin/askSecurity'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { requestAddressKinds } from '../../calls/deposit'
import {
  type CoinInfoItem,
  requestCoinInfo,
  requestCreateWithdrawAddress,
  type WithdrawCoin,
} from '../../calls/withdrawal'

/** What an address of one coin consists of. Another coin gets another form. */
class AddressForm {
  info?: CoinInfoItem = undefined
  chain?: WithdrawCoin = undefined
  /** Of the coin's own address at the exchange: "address", or "account" and "accountMemo". Missing until known. */
  kinds?: readonly string[] = undefined

  constructor(readonly coin: string) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    await Promise.all([
      requestCoinInfo(this.coin).then((info) => {
        this.info ??= info
        this.chain ??= info?.withdrawCoins?.[0]
      }),
      requestAddressKinds(this.coin).then((kinds) => {
        this.kinds ??= kinds
      }),
    ])
  }

  get isKnown(): boolean {
    return !!this.info && !!this.kinds
  }

  get chains(): readonly WithdrawCoin[] | undefined {
    return this.info?.withdrawCoins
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

  /** Loads what is not known yet of the coin's addresses, and says so when that fails. */
  private async learn(form: AddressForm): Promise<boolean> {
    if (!form.isKnown) await withLoading(true, form.load)
    if (!form.isKnown) CommonToast.show(commonLocalized('network_connect_fail'))
    return form.isKnown
  }

  /** A scanned text; an account and its memo stand together in one, as account_memo. */
  async take(text: string): Promise<void> {
    const { form } = this
    const inHand = () => `${this.address.text} ${this.memo.text}`
    const before = inHand()
    // What was typed meanwhile, or is about another coin, stays.
    if (!(await this.learn(form)) || this.form !== form || inHand() !== before) return
    const [account = '', memo = text] = text.split('_')
    if (form.isAccount) [this.address.text, this.memo.text] = [account, memo]
    else if (text.includes('_')) CommonToast.show(localized('非法地址，请重试！'))
    else this.address.text = text
  }

  get canSave(): boolean {
    return !!this.address.text.trim() && !!this.note.text.trim() && !this.attempt.isRunning
  }

  readonly save = () =>
    this.attempt.run(async () => {
      const { form, isWhite } = this
      const isHere = stillHere()
      const [address, remark] = [this.address.text.trim(), this.note.text.trim()]
      const accountMemo = form.hasMemo ? this.memo.text.trim() : ''
      if (!form.isKnown) {
        // A memo or networks may have appeared, which the user has to see first.
        if (!(await this.learn(form)) || form.hasMemo || form.chains?.length || !isHere()) return
      }
      const { chain } = form
      const proofs = await askSecurity('1099', { isWithdraw: true, sendCodeCurrency: form.coin })
      if (!proofs || !this.mounted) return
      const given = Object.fromEntries(Object.entries(proofs).filter(([, proof]) => proof))
      const isSaved = await requestCreateWithdrawAddress({
        currencyType: form.coin,
        remark,
        isWhite: isWhite ? '1' : '2',
        ...given,
        ...(form.isAccount ? { account: address, accountMemo } : { address }),
        ...(chain && { blockChain: String(chain.fatherFundsType) }),
      })
      if (isSaved) this.close(true)
    })
}
