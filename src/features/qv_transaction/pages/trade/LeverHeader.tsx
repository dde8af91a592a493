import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { images } from 'qv_trade_base/assets/images'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { borrowTypeText, QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { RiskTools } from 'qv_trade_base/utils/RiskTools'
import { QVTransactionSpinner } from 'qv_trade_base/widgets/QVTransactionSpinner'
import { localized } from '../../assets/localized'
import { leverTypeText } from '../../model/constant'
import { borrowTypeInfoOnTap, borrowTypeOnTap, leverTypeOnTap, riskRateOnTap } from './leverTaps'
import type { QVTransactionPageState } from './QVTransactionPageState'

interface Props {
  page: QVTransactionPageState
}

/** The kind of margin, how far it reaches, and how endangered the account is. */
export const LeverHeader = observer(({ page }: Props) => (
  <div className="flex h-56 items-center gap-15 px-15">
    <LeverTypeSpinner page={page} />
    <LeverMultiple page={page} />
    <RiskRate page={page} />
  </div>
))

const LeverTypeSpinner = observer(({ page }: Props) => {
  const { pair } = page.market
  const hasBoth = QVTransPairsModel.isLever(pair) && pair.isCross === 1
  return (
    <QVTransactionSpinner
      title={leverTypeText(page.leverType)}
      onTap={hasBoth ? () => leverTypeOnTap(page) : undefined}
      className="w-123"
    />
  )
})

const LeverMultiple = observer(({ page }: Props) => {
  const { leverMultiple, crossMultiple } = page.market.pair
  const multiple = page.leverType === 'cross' ? crossMultiple : leverMultiple
  return (
    <span className="grid h-24 place-items-center rounded-3 bg-dark03 px-18 text-14 text-white01">
      {multiple ? multiple.toFixed(0) : '-'}x
    </span>
  )
})

const RiskRate = observer(({ page }: Props) => {
  const { repayLeverShow = '999.00', isolatedStatus } = page.market.account
  const isIsolated = page.leverType === 'isolated'
  const Risk = images[RiskTools.getImage(isolatedStatus)]
  return (
    <button
      type="button"
      className="ml-auto flex h-40 flex-col items-end justify-center text-12 pressed:opacity-60"
      onClick={() => void riskRateOnTap(page)}
    >
      <span className="text-gray02">{localized('风险率')}</span>
      {isIsolated ? (
        <span className="flex items-center gap-2 text-green">
          {QVUserInfoManager.sharedInstance.isLogin && <Risk className="size-16" />}
          {repayLeverShow}%
        </span>
      ) : (
        '--'
      )}
    </button>
  )
})

/** What margin orders borrow and repay by themselves. */
export const AutoBorrowSpinner = observer(() => (
  <QVTransactionSpinner
    title={borrowTypeText(QVTransactionConfig.shareInstance.borrowType)}
    onTap={borrowTypeOnTap}
    infoOnTap={borrowTypeInfoOnTap}
  />
))
