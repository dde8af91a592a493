import { addDays, addSeconds, lightFormat } from 'date-fns'
import { PageState, page } from 'platform/PageState'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { managementType } from './FinanceManagementPurchaseState'

const Done = images['finance_save_success_icon.png']

/** What happens with savings from now on. */
export function stepsOf(type: managementType, now: number): (readonly [time: string, label: string])[] {
  const midnight = (days: number) => `${lightFormat(addDays(now, days), 'yyyy-MM-dd')} 00:00:00`
  const first = lightFormat(now, 'yyyy-MM-dd HH:mm:s')
  if (type === 'deposit')
    return [
      [first, localized('存入日期')],
      [midnight(1), localized('开始计息')],
      [midnight(2), localized('发放每日利息')],
    ]
  return [
    [first, localized('申请已提交，正在等待处理')],
    [lightFormat(addSeconds(now, 10), 'yyyy-MM-dd HH:mm:ss'), localized('预计取出时间')],
  ]
}

class FinanceManagementPurchaseStatusState extends PageState {
  readonly time = Date.now()
}

interface Props {
  type: managementType
  coinName: string
  amount: string
  close: () => void
}

/** Tells that savings have changed, and what comes next. */
export const FinanceManagementPurchaseStatus = page(
  (_: Props) => new FinanceManagementPurchaseStatusState(),
  ({ time }, { type, coinName, amount, close }) => {
    const isDeposit = type === 'deposit'
    return (
      <CommonPage
        title={localized(isDeposit ? '$coin存入' : '$coin取出', { $coin: coinName })}
        useLargeTitle={false}
        leading={<span className="w-16" />}
        actions={
          <AppBarButton className="font-medium text-main" onClick={() => close()}>
            {localized('完成')}
          </AppBarButton>
        }
        className="text-14"
        footer={
          // Over the form and the details, back to all products.
          <CommonButton look="gray" onClick={() => QVNavigator.popMultistage(3, true)}>
            {localized('查看理财资产')}
          </CommonButton>
        }
      >
        <p className="grid place-items-center gap-12 py-32 font-medium text-20">
          <Done className="size-48 text-green" />
          {localized(isDeposit ? '存入成功' : '取出已确认')}
        </p>
        <LabelRow label={localized(isDeposit ? '存入金额' : '取出金额')}>{`${amount} ${coinName}`}</LabelRow>
        <ol className="mt-24 ml-6 border-dark05 border-l">
          {stepsOf(type, time).map(([when, label], index) => (
            <li
              key={label}
              className={`relative pb-24 pl-24 before:absolute before:top-6 before:-left-5 before:size-10 before:rounded-5 last:pb-0 ${index ? 'text-gray02 before:bg-dark05' : 'text-main before:bg-main'}`}
            >
              <span className={`block font-medium text-16 ${index ? 'text-white02' : ''}`}>{when}</span>
              {label}
            </li>
          ))}
        </ol>
      </CommonPage>
    )
  },
)
