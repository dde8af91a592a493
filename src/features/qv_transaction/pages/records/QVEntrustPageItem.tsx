import { observer } from 'mobx-react-lite'
import { localized } from '../../assets/localized'
import { QVEntrustModel } from '../../model/QVEntrustModel'
import { QVEntrustItemBase } from '../../widgets/QVEntrustItemBase'

export interface PageItemProps {
  model: QVEntrustModel
  onRevoke: () => Promise<void>
}

const shown = (model: QVEntrustModel) => ({
  isBuy: QVEntrustModel.isBuy(model),
  market: `${QVEntrustModel.currency(model)}/${QVEntrustModel.exchange(model)}`,
  time: model.time,
  progress: QVEntrustModel.progress(model),
  filled: model.completedNumber,
  amount: model.numbers,
  avgPrice: model.avgPrice,
  price: model.unitPrice,
})

/** The way to cancel an order, or what has become of it. */
function optionString(model: QVEntrustModel, completed: '已完成' | '已触发'): string {
  if (QVEntrustModel.canCancel(model)) return localized('撤单')
  return model.status === '1' ? localized('已撤销') : model.status === '2' ? localized(completed) : '--'
}

/** An open limit order in the list of the user's orders. */
export const QVEntrustPageLimitItem = observer(({ model, onRevoke }: PageItemProps) => (
  <QVEntrustItemBase
    {...shown(model)}
    title="限价$option"
    revokeText={optionString(model, '已完成')}
    onRevoke={QVEntrustModel.canCancel(model) ? onRevoke : undefined}
  />
))

/** A plan order there. One that was triggered says so in the colour of its side, by the user's choice. */
export const QVEntrustPagePlanItem = observer(({ model, onRevoke }: PageItemProps) => (
  <QVEntrustItemBase
    {...shown(model)}
    title="计划$option"
    triggerPrice={model.triggerPrice}
    revokeText={optionString(model, '已触发')}
    revokeColour={QVEntrustModel.isTrigger(model) ? (QVEntrustModel.isBuy(model) ? 'text-up' : 'text-down') : undefined}
    onRevoke={QVEntrustModel.canCancel(model) ? onRevoke : undefined}
  />
))
