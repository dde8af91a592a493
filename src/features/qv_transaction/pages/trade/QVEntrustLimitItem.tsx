import { observer } from 'mobx-react-lite'
import { localized } from '../../assets/localized'
import { QVEntrustLimitModel } from '../../model/QVEntrustLimitModel'
import { QVEntrustItemBase } from '../../widgets/QVEntrustItemBase'

interface Props {
  model: QVEntrustLimitModel
  currency: string
  exchange: string
  onRevoke: () => Promise<void>
}

/** An open limit order under the form of the trading page. */
export const QVEntrustLimitItem = observer(({ model, currency, exchange, onRevoke }: Props) => (
  <QVEntrustItemBase
    title="限价$option"
    isBuy={QVEntrustLimitModel.isBuy(model)}
    market={`${currency}/${exchange}`}
    time={QVEntrustLimitModel.shortTime(model)}
    progress={QVEntrustLimitModel.progress(model)}
    filled={model.completeNumber}
    amount={model.number}
    avgPrice={model.junjia}
    price={model.unitPrice}
    revokeText={localized(QVEntrustLimitModel.isGridTrade(model) ? '网格委托' : '撤单')}
    onRevoke={QVEntrustLimitModel.canCancel(model) ? onRevoke : undefined}
  />
))
