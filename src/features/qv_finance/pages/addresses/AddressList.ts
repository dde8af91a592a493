import { Loaded } from 'qv_common/utils/Loaded'
import { requestWithdrawAddress, type WithdrawAddress } from '../../calls/withdrawal'

/** The saved addresses of one coin; another coin has another list. */
export class AddressList extends Loaded<readonly WithdrawAddress[]> {
  constructor(readonly coin: string) {
    super(() => requestWithdrawAddress(coin))
  }
}
