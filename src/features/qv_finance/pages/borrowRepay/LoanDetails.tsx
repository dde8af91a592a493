import { observer } from 'mobx-react-lite'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { localized } from '../../assets/localized'
import type { BorrowRepayForm } from './BorrowRepayForm'

interface Props {
  form: BorrowRepayForm
}

const HourNote = observer(() => (
  <p className="rounded-4 bg-dark03 px-12 py-8 text-12 text-gray02 leading-normal">
    {localized('借入资产时会产生1小时的利息，并且每小时会计息一次(不满1小时按1小时计算)')}
  </p>
))

/** What a loan costs, and how far it may go. */
export const FinanceBorrowDetails = observer(({ form }: Props) => {
  const { hourlyRate = '--', borrowed = '--', level = '--' } = form.chosen ?? {}
  return (
    <>
      <LabelRow label={localized('小时利率')}>{hourlyRate}</LabelRow>
      <HourNote />
      <LabelRow label={localized('已借')}>{`${borrowed} ${form.coin}`}</LabelRow>
      <LabelRow label={localized('最大借款数量')}>{`${form.max} ${form.coin}`}</LabelRow>
      {form.account.isPair && (
        <LabelRow label={localized('当前杠杆档位')}>
          <span className="text-main">{localized('档位') + level}</span>
        </LabelRow>
      )}
    </>
  )
})

/** What is owed, and what is there to pay it back. */
export const FinanceRepayDetails = observer(({ form }: Props) => {
  const { available = '--', interest = '--', borrowed = '--', debt = '--' } = form.chosen ?? {}
  return (
    <>
      <p className="text-12 text-gray02">{`${localized('最大可还')}: ${form.max} ${form.coin}`}</p>
      <LabelRow label={localized('可用余额')}>{`${available} ${form.coin}`}</LabelRow>
      <LabelRow label={localized('利息')}>{`${interest} ${form.coin}`}</LabelRow>
      <HourNote />
      <LabelRow label={localized('已借')}>{`${borrowed} ${form.coin}`}</LabelRow>
      <LabelRow label={localized('总负债')}>
        <span className="text-main">{`${debt} ${form.coin}`}</span>
      </LabelRow>
    </>
  )
})
