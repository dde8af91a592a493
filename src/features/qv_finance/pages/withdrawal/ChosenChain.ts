import { observed } from 'platform/PageState'
import { type FeeInfo, requestGetCounterFee, type WithdrawCoin } from '../../calls/withdrawal'

/** A network with its fee. Another one gets another object, so a fee never belongs to the wrong network. */
export class ChosenChain {
  fee?: FeeInfo = undefined

  constructor(
    readonly coin: string,
    /** Missing for a coin without networks. */
    readonly chain?: WithdrawCoin,
  ) {
    observed(this)
  }

  readonly load = async (): Promise<FeeInfo | undefined> => {
    this.fee ??= await requestGetCounterFee(this.coin, this.chain)
    return this.fee
  }
}
