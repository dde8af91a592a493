import { observer } from 'mobx-react-lite'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import type { QVTradeType } from '../../../common/constant'
import { localized } from '../../../common/localized'
import { type Asked, type EntrustFilter, requestEntrustData } from '../../../common/RemoteServiceEntrust'
import { EntrustFilterBar } from './EntrustFilterBar'
import { OpenEntrustRecords } from './OpenEntrustRecords'
import { QVEntrustPageLimitItem } from './QVEntrustPageItem'

const sideLabels = { all: '所有委托', buy: '买入委托', sell: '卖出委托' } as const

export class QVEntrustLimitPageState extends OpenEntrustRecords {
  readonly entrustType = 'limit'

  sideText(side: QVTradeType): string {
    return localized(sideLabels[side])
  }

  protected request(filter: EntrustFilter, asked: Asked) {
    return requestEntrustData(filter, this.pair, asked)
  }
}

/** The open limit orders of an account. */
export const QVEntrustLimitPage = observer(({ state }: { state: QVEntrustLimitPageState }) => (
  <div className="flex h-full flex-col">
    <EntrustFilterBar state={state} />
    <div className="min-h-0 flex-1">
      <PagedListView list={state.list}>
        {(order) => (
          <QVEntrustPageLimitItem
            key={order.entrustId}
            model={order}
            onRevoke={() => state.entrustRevokeOnPress(order)}
          />
        )}
      </PagedListView>
    </div>
  </div>
))
