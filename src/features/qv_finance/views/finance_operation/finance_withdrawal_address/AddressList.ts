import { observed } from 'platform/PageState'
import { requestWithdrawAddress, type WithdrawAddress } from '../../../model/withdrawal'

/** The saved addresses of one coin; another coin has another list. */
export class AddressList {
  addresses?: readonly WithdrawAddress[] = undefined
  failed = false

  constructor(readonly coin: string) {
    observed(this)
  }

  readonly load = async (): Promise<void> => {
    const addresses = await requestWithdrawAddress(this.coin)
    this.failed = !addresses
    this.addresses = addresses ?? this.addresses
  }
}
