import { observer } from 'mobx-react-lite'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { localized } from '../../assets/localized'
import { type Pair, requestEntrustData } from '../../calls/orderRecords'
import { type OpenEntrustOptions, OpenEntrustRecords } from './OpenEntrustRecords'
import { OpenEntrustView } from './OpenEntrustView'
import { QVEntrustPageLimitItem } from './QVEntrustPageItem'

const sideLabels = { all: '所有委托', buy: '买入委托', sell: '卖出委托' } as const

export class QVEntrustLimitPageState extends OpenEntrustRecords {
  constructor(category: TransactionCategory, from: Pair, options?: OpenEntrustOptions) {
    const sideText = (side: keyof typeof sideLabels) => localized(sideLabels[side])
    super({ entrustType: 'limit', request: requestEntrustData, sideText }, category, from, options)
  }
}

/** The open limit orders of an account. */
export const QVEntrustLimitPage = observer(({ state }: { state: QVEntrustLimitPageState }) => (
  <OpenEntrustView state={state} Item={QVEntrustPageLimitItem} />
))
