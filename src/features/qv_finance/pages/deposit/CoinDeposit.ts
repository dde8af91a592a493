import { observed } from 'platform/PageState'
import { Newest } from 'qv_common/utils/Newest'
import {
  type ESelectToupAccountType,
  type Recharge,
  requestElementTips,
  requestGetCoinAddress,
  requestGetRechargeToConfig,
  requestUpdateRechargeToConfig,
} from '../../calls/deposit'
import { type CoinInfoItem, type LinkCoin, requestCoinInfo } from '../../calls/withdrawal'

/** Where a coin is sent, on one of its chains if it has any. Another chain gets another object. */
export class DepositAddress {
  reply?: Recharge = undefined
  failed = false

  constructor(
    readonly coin: string,
    readonly chain?: LinkCoin,
  ) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const reply = await requestGetCoinAddress(this.chain?.coinName ?? this.coin)
    // The exchange may not have made all of it yet, and what is sent without its memo is lost.
    const isWhole = !!reply?.rechargeAddrs.length && reply.rechargeAddrs.every(({ value }) => value)
    this.reply = isWhole ? reply : undefined
    this.failed = !isWhole
  }

  get hasMemo(): boolean {
    return !!this.reply?.rechargeAddrs.some(({ key }) => key === 'accountMemo')
  }

  get isErc20(): boolean {
    return !!this.reply?.isEth || this.chain?.showName === 'ERC20'
  }
}

/** All that a deposit of one coin needs. Another coin gets another object, so nothing of this one is left over. */
export class CoinDeposit {
  info?: CoinInfoItem = undefined
  failed = false
  address?: DepositAddress = undefined
  tips?: string = undefined
  account?: ESelectToupAccountType = undefined
  readonly #newestAccount = new Newest()

  constructor(readonly coin: string) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    void requestElementTips(this.coin, 'warning').then((tips) => {
      this.tips = tips
    })
    void this.loadAccount()
    this.info = await requestCoinInfo(this.coin)
    this.failed = !this.info
    if (this.info) this.choose(this.info.linkCoins?.[0])
  }

  private loadAccount(): Promise<boolean> {
    return this.#newestAccount.load(
      () => requestGetRechargeToConfig(this.coin),
      (account) => {
        this.account = account
      },
    )
  }

  choose(chain?: LinkCoin): void {
    this.address = new DepositAddress(this.coin, chain)
    void this.address.load()
  }

  /** Deposits may go to the futures account, too. */
  get hasChoice(): boolean {
    return this.info?.recharge2F === '1'
  }

  async changeAccount(account: ESelectToupAccountType): Promise<void> {
    if (account === this.account) return
    const isDone = await requestUpdateRechargeToConfig(this.coin, account)
    this.#newestAccount.change()
    if (isDone) this.account = account
    void this.loadAccount()
  }
}
