import { observed } from 'platform/PageState'
import { Newest } from 'qv_common/utils/Newest'
import { requestWithdrawAddress, type WithdrawAddress } from '../../calls/withdrawal'

/** The saved addresses of one coin; another coin has another list. */
export class AddressList {
  addresses?: readonly WithdrawAddress[] = undefined
  failed = false
  readonly #newest = new Newest()

  constructor(readonly coin: string) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    const hasCome = await this.#newest.load(
      () => requestWithdrawAddress(this.coin),
      (addresses) => {
        this.addresses = addresses
      },
    )
    this.failed = !hasCome
  }

  /** Loads them anew after a change, or when there may have been one. */
  readonly renew = (): Promise<void> => {
    this.#newest.change()
    return this.load()
  }
}
