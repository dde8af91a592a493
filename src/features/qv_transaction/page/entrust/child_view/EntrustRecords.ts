import { observed } from 'platform/PageState'
import type { OrderFilterModel } from 'qv_common/dialog/OrderFilterModel'
import { PagedList } from 'qv_common/widgets/PagedList'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { QVTradeType } from '../../../common/constant'
import type { Asked, EntrustFilter, EntrustPage, Pair } from '../../../common/RemoteServiceEntrust'
import type { QVEntrustModel } from '../../../model/QVEntrustModel'

/** What a list is limited to. */
interface Choice extends Pair {
  tradeType: QVTradeType
  time?: OrderFilterModel
}

/** The orders of one account, newest first, under a filter of their own. */
export abstract class EntrustRecords {
  choice: Choice
  list: PagedList<QVEntrustModel>

  constructor(
    readonly category: TransactionCategory,
    market: Pair = { currency: '', exchange: '' },
  ) {
    this.choice = { ...market, tradeType: 'all' }
    this.list = this.listOf(this.choice)
    observed(this)
  }

  protected abstract request(filter: EntrustFilter, asked: Asked): Promise<EntrustPage | undefined>

  protected listOf({ time, ...choice }: Choice): PagedList<QVEntrustModel> {
    const filter = { ...choice, category: this.category, start: time?.startTime, end: time?.endTime }
    const list: PagedList<QVEntrustModel> = new PagedList(async ({ perId = '' }) => {
      // What fails is said while there is nothing to look at.
      const page = await this.request(filter, { perId, showErrorToast: !list.recordList })
      return page?.orders && Object.assign(page.orders, { perId: page.perId })
    })
    return list
  }

  /** Shows other orders. When they can't be loaded, the list before comes back, unless the choice shall stay. */
  async choose(change: Partial<Choice>, { stays = false } = {}): Promise<void> {
    const { choice: oldChoice, list: oldList } = this
    const choice = { ...oldChoice, ...change }
    const list = this.listOf(choice)
    this.choice = choice
    this.list = list
    if ((await list.onRefresh()) || stays || this.list !== list) return
    this.choice = oldChoice
    this.list = oldList
  }
}
