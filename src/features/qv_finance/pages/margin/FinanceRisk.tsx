import { observer } from 'mobx-react-lite'
import { images } from 'qv_trade_base/assets/images'
import { tradeLocalized } from 'qv_trade_base/common/tradeLocalized'
import { RiskTools } from 'qv_trade_base/utils/RiskTools'

interface Props {
  status: string
  /** Money against debt in percent; "-" without a debt. */
  rate: string
}

/** How endangered an account with loans is. */
export const FinanceRisk = observer(({ status, rate }: Props) => {
  const { img, name, color } = RiskTools.dealWithStatus(status)
  const Icon = images[img]
  return (
    <span className={`inline-flex items-center gap-4 text-12 ${color}`}>
      <Icon className="size-16" />
      {RiskTools.getRepayLeverShow(rate)} {tradeLocalized(name)}
    </span>
  )
})
