import { reaction } from 'mobx'
import { PageState } from 'platform/PageState'
import { contractBackground } from 'qv_trade_base/assets/contractBackground'
import { tellNoticeOn } from '../../actions/tellNotice'
import { localized } from '../../assets/localized'
import { requestGetPopConfig } from '../../calls/deposit'
import { CoinDeposit } from './CoinDeposit'

export class FinanceTopUpState extends PageState {
  deposit: CoinDeposit

  constructor(coin: string) {
    super()
    this.deposit = new CoinDeposit(coin)
  }

  override initState(): void {
    void this.open()
    this.own(
      reaction(
        () => (this.deposit.address?.hasMemo ? this.deposit.address : undefined),
        (address) =>
          address &&
          void tellNoticeOn(
            this,
            () => address === this.deposit.address,
            localized('MEMO和地址同时使用才能充值', { coin: address.coin }),
          ),
      ),
    )
  }

  private async open(): Promise<void> {
    const { deposit } = this
    void deposit.load()
    const { notice } = await requestGetPopConfig(deposit.coin, true)
    if (notice) await tellNoticeOn(this, () => deposit === this.deposit, notice, { bgImage: contractBackground() })
  }

  changeCoin(coin: string): void {
    this.deposit = new CoinDeposit(coin)
    void this.open()
  }
}
