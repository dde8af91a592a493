import { observer } from 'mobx-react-lite'
import { CommonOrderFilter } from 'qv_common/dialog/CommonOrderFilter'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { localized } from '../../assets/localized'
import { type Pair, requestEntrustPlanData } from '../../calls/orderRecords'
import { type OpenEntrustOptions, OpenEntrustRecords } from './OpenEntrustRecords'
import { OpenEntrustView } from './OpenEntrustView'
import { QVEntrustPagePlanItem } from './QVEntrustPageItem'

const sideLabels = { all: '所有计划', buy: '买入计划', sell: '卖出计划' } as const

export class QVEntrustPlanPageState extends OpenEntrustRecords {
  constructor(category: TransactionCategory, from: Pair, options?: OpenEntrustOptions) {
    const sideText = (side: keyof typeof sideLabels) => localized(sideLabels[side])
    super({ entrustType: 'plan', request: requestEntrustPlanData, sideText }, category, from, options)
  }

  /** Limits the list to some days. */
  async filterButtonOnTap(): Promise<void> {
    const days = await CommonOrderFilter.show(this.filter, { isShowSearchCoin: false })
    if (days) await this.choose(days)
  }
}

/** The plan orders of an account: those that wait, and what became of the others. */
export const QVEntrustPlanPage = observer(({ state }: { state: QVEntrustPlanPageState }) => (
  <OpenEntrustView state={state} Item={QVEntrustPagePlanItem} />
))
