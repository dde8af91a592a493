import { PageState, page } from 'platform/PageState'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { withLoading } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { Newest } from 'qv_common/utils/Newest'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { TextController } from 'qv_common/widgets/TextController'
import { keepFresh } from '../../actions/keepFresh'
import { localized } from '../../assets/localized'
import { getSpotCurrencyInfo } from '../../calls/CoinBalance'
import { type PledgeRecordDetailModel, requestPledgeRecordDetail } from '../../calls/pledge'
import { CoinAmountField } from '../../widgets/CoinAmountField'

interface Props {
  detail: PledgeRecordDetailModel
  /** With true when the loan has changed, or may have. */
  close: (isChanged?: boolean) => void
}

export class FinancePledgeRepayState extends PageState {
  readonly amount = new TextController()
  readonly attempt = new Attempt()
  detail: PledgeRecordDetailModel
  available = '--'
  readonly #newest = new Newest()

  constructor(private readonly props: Props) {
    super()
    this.detail = props.detail
  }

  override initState(): void {
    keepFresh(this, this.#newest, this.load, 10_000)
  }

  private readonly load = async (): Promise<void> => {
    const { borrowCoin, orderNo } = this.detail
    const counts = this.#newest.ask()
    const [coins, detail] = await Promise.all([getSpotCurrencyInfo([borrowCoin]), requestPledgeRecordDetail(orderNo)])
    if ((!coins[borrowCoin] && !detail) || !counts()) return
    const { totalLiability } = this.detail
    this.available = coins[borrowCoin]?.available ?? this.available
    this.detail = detail ?? this.detail
    // Who pays everything back pays the interest of an hour that has begun meanwhile, too.
    if (this.amount.text === totalLiability) this.fill()
  }

  private fill(): void {
    const { totalLiability } = this.detail
    if (StringUtil.isNum(totalLiability)) this.amount.text = totalLiability
  }

  /** The debt grows by the hour, so it is asked for before it is filled in. */
  readonly takeAll = async (): Promise<void> => {
    const { text } = this.amount
    await withLoading(true, this.load)
    // What the user has typed meanwhile stays.
    if (this.amount.text === text) this.fill()
  }

  readonly submit = (): Promise<Outcome | undefined> =>
    this.attempt.run(async () => {
      const params = { orderNo: this.detail.orderNo, repaymentAmount: this.amount.text.trim() }
      const outcome = await moveMoney('pledge', 'repayment', params)
      // The page below shows what has become of the loan.
      if (outcome !== 'refused') this.props.close(true)
      return outcome
    })
}

/** Pays a pledge loan back, all of it or a part. */
export const FinancePledgeRepay = page(
  (props: Props) => new FinancePledgeRepayState(props),
  ({ amount, attempt, available, detail, takeAll, submit }) => {
    const coin = detail.borrowCoin.toUpperCase()
    return (
      <CommonPage
        title={localized('确认还款')}
        className="gap-16 pt-8 text-14"
        footer={
          <CommonButton disabled={attempt.isRunning} onClick={() => void submit()}>
            {localized('确认')}
          </CommonButton>
        }
      >
        <div>
          <CoinAmountField
            title={localized('还款金额')}
            placeholder={localized('请输入您想还款的金额')}
            controller={amount}
            decimals={20}
            coin={coin}
            max={detail.totalLiability}
            onMax={() => void takeAll()}
          />
          <p className="pt-6 text-12 text-gray02">{`${localized('可用')} ${available} ${coin}`}</p>
        </div>
        <LabelRow label={localized('本金欠款')}>{`${detail.remainingPrincipal} ${coin}`}</LabelRow>
        <LabelRow label={localized('利息欠款')}>{`${detail.remainingInterest} ${coin}`}</LabelRow>
      </CommonPage>
    )
  },
)
