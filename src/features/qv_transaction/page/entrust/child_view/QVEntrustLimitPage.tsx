import { observer } from 'mobx-react-lite'
import type { QVTradeType } from '../../../common/constant'
import { localized } from '../../../common/localized'
import { type Asked, type EntrustFilter, requestEntrustData } from '../../../common/RemoteServiceEntrust'
import { OpenEntrustRecords } from './OpenEntrustRecords'
import { OpenEntrustView } from './OpenEntrustView'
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
  <OpenEntrustView state={state} Item={QVEntrustPageLimitItem} />
))
