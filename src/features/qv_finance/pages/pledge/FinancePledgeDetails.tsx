import { PageState, page } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { localized } from '../../assets/localized'
import {
  isOrderCompleted,
  type PledgeRecordDetailModel,
  requestPledgeRecordDetail,
  showStatusName,
} from '../../calls/pledge'
import { openPledgeAdjust, openPledgeRepay } from '../../openPages'

class FinancePledgeDetailsState extends PageState {
  readonly detail: Balance<PledgeRecordDetailModel>

  constructor(orderNo: string) {
    super()
    this.detail = new Balance(() => requestPledgeRecordDetail(orderNo))
  }

  override initState(): void {
    follow(this, () => [this.detail])
  }
}

function rowsOf(detail: PledgeRecordDetailModel): (readonly [label: string, value: string])[] {
  const [pledged, borrowed] = [detail.pledgeCoin, detail.borrowCoin].map((coin) => `（${coin.toUpperCase()}）`)
  return [
    [localized('订单号'), detail.orderNo],
    [localized('质押时间'), detail.pledgeTime],
    [localized('到期时间'), detail.expiryTime],
    [localized('赎回时间'), detail.repayTime],
    [localized('质押数量') + pledged, detail.pledgeNumber],
    [localized('总负债') + borrowed, detail.totalLiability],
    [localized('剩余本金') + borrowed, detail.remainingPrincipal],
    [localized('剩余利息') + borrowed, detail.remainingInterest],
    [localized('小时利率'), detail.hourRate],
    [localized('计息时间'), `${detail.interestTime} ${localized('小时')}`],
    [localized('当前质押率'), detail.currentPledgeRate],
    [localized('平仓质押率'), detail.forceRepayPledgeRate],
    [localized('订单状态'), showStatusName(detail.status)],
  ]
}

/** Everything about one pledge loan. */
export const FinancePledgeDetails = page(
  ({ orderNo }: { orderNo: string }) => new FinancePledgeDetailsState(orderNo),
  (page) => {
    const { value: detail } = page.detail
    return (
      <CommonPage
        title={localized('质押借币标题')}
        className="gap-16 pt-8 text-14"
        footer={
          !(detail && isOrderCompleted(detail)) && (
            <>
              <CommonButton
                look="gray"
                disabled={!detail}
                onClick={() => void (detail && openPledgeAdjust({ detail }))}
              >
                {localized('调整质押率')}
              </CommonButton>
              <CommonButton disabled={!detail} onClick={() => void (detail && openPledgeRepay({ detail }))}>
                {localized('还款')}
              </CommonButton>
            </>
          )
        }
      >
        <LoadedView of={page.detail}>
          {(detail) =>
            rowsOf(detail).map(([label, value]) => (
              <LabelRow key={label} label={label}>
                {value}
              </LabelRow>
            ))
          }
        </LoadedView>
      </CommonPage>
    )
  },
)
