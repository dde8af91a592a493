import { observer } from 'mobx-react-lite'
import { observed } from 'platform/PageState'
import { TextController } from 'qv_common/widgets/TextController'
import { QVSliderBar } from './QVSliderBar'
import { QVTradeChoiceButton } from './QVTradeChoiceButton'
import { QVTransactionCircularProgress } from './QVTransactionCircularProgress'
import { QVTransactionInput } from './QVTransactionInput'
import { QVTransactionSpinner } from './QVTransactionSpinner'

const [price, amount] = [new TextController(), new TextController()]
price.text = '123456.78901234'
const state = observed({ isBuy: true, share: 25 })

export const Example = observer(() => (
  <div className="flex w-167 flex-col gap-12">
    <QVTradeChoiceButton
      isBuy={state.isBuy}
      onChange={(isBuy) => {
        state.isBuy = isBuy
      }}
    />
    <QVTransactionSpinner title="Limit order" onTap={() => {}} />
    <QVTransactionInput decimals={8} controller={price} placeholder="Price (USDT)" />
    <QVTransactionInput decimals={4} controller={amount} placeholder="Amount (BTC)" />
    <QVSliderBar
      label="Share of balance"
      value={state.share}
      onChange={(share) => {
        state.share = share
      }}
    />
    <QVTransactionCircularProgress progress={0.4} className="size-44 text-up">
      <span className="text-10">40%</span>
    </QVTransactionCircularProgress>
  </div>
))
