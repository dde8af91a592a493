import { observer } from 'mobx-react-lite'
import { localized } from '../../assets/localized'
import { QVEntrustPlanModel } from '../../model/QVEntrustPlanModel'
import { QVEntrustItemBase } from '../../widgets/QVEntrustItemBase'

interface Props {
  model: QVEntrustPlanModel
  currency: string
  exchange: string
  onRevoke: () => Promise<void>
}

/** A waiting plan order under the form of the trading page. */
export const QVEntrustPlanItem = observer(({ model, currency, exchange, onRevoke }: Props) => (
  <QVEntrustItemBase
    title="计划$option"
    isBuy={QVEntrustPlanModel.isBuy(model)}
    market={`${currency}/${exchange}`}
    time={QVEntrustPlanModel.shortTime(model)}
    progress={QVEntrustPlanModel.progress(model)}
    filled={model.completeNumber}
    amount={model.planAmount}
    avgPrice={model.junjia}
    price={model.planPrice}
    triggerPrice={model.triggerPrice}
    revokeText={localized('撤单')}
    onRevoke={QVEntrustPlanModel.canCancel(model) ? onRevoke : undefined}
  />
))
