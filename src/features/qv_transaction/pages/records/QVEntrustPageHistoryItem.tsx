import { observer } from 'mobx-react-lite'
import { Reached, RecordRow } from 'qv_common/widgets/RecordRow'
import { localized } from '../../assets/localized'
import { QVEntrustModel } from '../../model/QVEntrustModel'

/** "Limit buy" in the colour of its side. */
export const Direction = observer(({ order }: { order: QVEntrustModel }) => {
  const isBuy = QVEntrustModel.isBuy(order)
  return (
    <span className={isBuy ? 'text-up' : 'text-down'}>
      {localized('限价$option', { $option: localized(isBuy ? '买入' : '卖出') })}
    </span>
  )
})

const Outcome = observer(({ order }: { order: QVEntrustModel }) => {
  const hasTrade = QVEntrustModel.hasTrade(order)
  const colour = !hasTrade ? 'text-gray02' : QVEntrustModel.isBuy(order) ? 'text-up' : 'text-down'
  return (
    <span className={`rounded-2 bg-dark04 px-6 py-2 text-12 ${colour}`}>
      {localized(hasTrade ? '已成交' : '已撤销')}
    </span>
  )
})

/** An order that is over. A tap shows all about it. */
export const QVEntrustPageHistoryItem = observer(({ model, onTap }: { model: QVEntrustModel; onTap: () => void }) => (
  <RecordRow
    title={model.market}
    time={model.time}
    lines={[
      [<Direction key="side" order={model} />, <Outcome key="outcome" order={model} />],
      [localized('数量'), <Reached key="amount" value={model.completedNumber} of={model.numbers} />],
      [localized('价格'), <Reached key="price" value={model.avgPrice} of={model.unitPrice} />],
    ]}
    onTap={onTap}
  />
))
