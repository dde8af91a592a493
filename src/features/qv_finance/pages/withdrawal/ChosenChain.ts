import { observed } from 'platform/PageState'
import type { ShownOptions } from 'qv_common/network/withLoading'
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

  readonly load = async (options?: ShownOptions): Promise<FeeInfo | undefined> => {
    this.fee ??= await requestGetCounterFee(this.coin, this.chain, options)
    return this.fee
  }
}
