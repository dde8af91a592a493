import { observer } from 'mobx-react-lite'
import { CommonOrderFilter } from 'qv_common/dialog/CommonOrderFilter'
import type { QVTradeType } from '../../../common/constant'
import { localized } from '../../../common/localized'
import { type Asked, type EntrustFilter, requestEntrustPlanData } from '../../../common/RemoteServiceEntrust'
import type { QVEntrustModel } from '../../../model/QVEntrustModel'
import { OpenEntrustRecords } from './OpenEntrustRecords'
import { OpenEntrustView } from './OpenEntrustView'
import { QVEntrustPagePlanItem } from './QVEntrustPageItem'

const sideLabels = { all: '所有计划', buy: '买入计划', sell: '卖出计划' } as const

export class QVEntrustPlanPageState extends OpenEntrustRecords {
  readonly entrustType = 'plan'

  sideText(side: QVTradeType): string {
    return localized(sideLabels[side])
  }

  protected request(filter: EntrustFilter, asked: Asked) {
    return requestEntrustPlanData(filter, this.pair, asked)
  }

  protected override canRevokeAll(orders: readonly QVEntrustModel[]): boolean {
    return orders.length > 0
  }

  /** Limits the list to some days. */
  async filterButtonOnTap(): Promise<void> {
    const time = await CommonOrderFilter.show(this.choice.time, { isShowSearchCoin: false })
    if (time) await this.choose({ time }, { stays: true })
  }
}

/** The plan orders of an account: those that wait, and what became of the others. */
export const QVEntrustPlanPage = observer(({ state }: { state: QVEntrustPlanPageState }) => (
  <OpenEntrustView state={state} Item={QVEntrustPagePlanItem} />
))
