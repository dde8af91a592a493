import { observer } from 'mobx-react-lite'
import { CommonOrderFilter } from 'qv_common/dialog/CommonOrderFilter'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import type { QVTradeType } from '../../../common/constant'
import { localized } from '../../../common/localized'
import { type Asked, type EntrustFilter, requestEntrustPlanData } from '../../../common/RemoteServiceEntrust'
import type { QVEntrustModel } from '../../../model/QVEntrustModel'
import { EntrustFilterBar } from './EntrustFilterBar'
import { OpenEntrustRecords } from './OpenEntrustRecords'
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
  <div className="flex h-full flex-col">
    <EntrustFilterBar state={state} />
    <div className="min-h-0 flex-1">
      <PagedListView list={state.list}>
        {(order) => (
          <QVEntrustPagePlanItem
            key={order.entrustId}
            model={order}
            onRevoke={() => state.entrustRevokeOnPress(order)}
          />
        )}
      </PagedListView>
    </div>
  </div>
))
