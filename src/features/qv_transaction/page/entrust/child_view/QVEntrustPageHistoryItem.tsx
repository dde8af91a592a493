import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'
import type { ReactNode } from 'react'
import { localized } from '../../../common/localized'
import { QVEntrustModel } from '../../../model/QVEntrustModel'

const Arrow = images['icon_right_arrow_big.png']

const Line = observer(({ left, children }: { left: ReactNode; children: ReactNode }) => (
  <span className="flex items-center justify-between gap-12">
    <span className="shrink-0">{left}</span>
    <span className="min-w-0 break-words text-right">{children}</span>
  </span>
))

/** "0.5/2": what was reached, and what was wanted. */
export const Reached = observer(({ value, of }: { value: string; of: string }) => (
  <>
    <span className="text-white01">{value}</span>
    {/* Rather here than within a number. */}
    <wbr />
    <span className="text-gray02">/{of}</span>
  </>
))

/** "Limit buy" in the colour of its side. */
export const Direction = observer(({ order }: { order: QVEntrustModel }) => {
  const isBuy = QVEntrustModel.isBuy(order)
  return (
    <span className={isBuy ? 'text-up' : 'text-down'}>
      {localized('限价$option', { $option: localized(isBuy ? '买入' : '卖出') })}
    </span>
  )
})

/** An order that is over. A tap shows all about it. */
export const QVEntrustPageHistoryItem = observer(({ model, onTap }: { model: QVEntrustModel; onTap: () => void }) => {
  const hasTrade = QVEntrustModel.hasTrade(model)
  const colour = !hasTrade ? 'text-gray02' : QVEntrustModel.isBuy(model) ? 'text-up' : 'text-down'
  return (
    <button type="button" className="block w-full px-15 text-left text-14 active:bg-dark03" onClick={onTap}>
      <span className="flex flex-col gap-8 border-dark04 border-b py-14 text-gray02">
        <Line left={<span className="font-medium text-16 text-white01">{model.market}</span>}>
          <span className="flex items-center gap-4 text-12 text-gray01">
            {model.time}
            <Arrow className="size-14 shrink-0" />
          </span>
        </Line>
        <Line left={<Direction order={model} />}>
          <span className={`rounded-2 bg-dark04 px-6 py-2 text-12 ${colour}`}>
            {localized(hasTrade ? '已成交' : '已撤销')}
          </span>
        </Line>
        <Line left={localized('数量')}>
          <Reached value={model.completedNumber} of={model.numbers} />
        </Line>
        <Line left={localized('价格')}>
          <Reached value={model.avgPrice} of={model.unitPrice} />
        </Line>
      </span>
    </button>
  )
})
