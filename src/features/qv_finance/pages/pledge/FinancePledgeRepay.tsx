import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { withLoading } from 'qv_common/network/withLoading'
import { Attempt } from 'qv_common/utils/Attempt'
import { follow } from 'qv_common/utils/follow'
import { Balance, type Loaded } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { getSpotCurrencyInfo } from '../../calls/CoinBalance'
import type { PledgeRecordDetailModel } from '../../calls/pledge'
import { CoinAmountField } from '../../widgets/CoinAmountField'
import { followLoan } from './followLoan'

interface Props {
  detail: PledgeRecordDetailModel
  close: () => void
}

export class FinancePledgeRepayState extends PageState {
  readonly amount = new TextController()
  readonly attempt = new Attempt()
  detail: PledgeRecordDetailModel
  readonly available = new Balance(async () => {
    const { borrowCoin } = this.detail
    return (await getSpotCurrencyInfo([borrowCoin]))[borrowCoin]?.available
  })
  private loan?: Loaded<unknown> = undefined
  /** What was owed when it was last known. */
  #debt: string

  constructor(private readonly props: Props) {
    super()
    this.detail = props.detail
    this.#debt = props.detail.totalLiability
  }

  override initState(): void {
    this.loan = followLoan(this, 10_000)
    follow(this, () => [this.available], 10_000)
    this.own(reaction(() => this.detail.totalLiability, this.follow))
  }

  /** Who pays everything back pays the interest of an hour that has begun meanwhile, too. */
  private readonly follow = (debt: string): void => {
    if (!StringUtil.isNum(debt)) return
    if (this.amount.text === this.#debt) this.fill()
    this.#debt = debt
  }

  private fill(): void {
    const { totalLiability } = this.detail
    if (StringUtil.isNum(totalLiability)) this.amount.text = totalLiability
  }

  /** The debt grows by the hour, so it is asked for before it is filled in. */
  readonly takeAll = async (): Promise<void> => {
    const { text } = this.amount
    await withLoading(true, async () => this.loan?.load())
    // What the user has typed meanwhile stays.
    if (this.amount.text === text) this.fill()
  }

  readonly submit = (): Promise<Outcome | undefined> =>
    this.attempt.run(async () => {
      const params = { orderNo: this.detail.orderNo, repaymentAmount: this.amount.text.trim() }
      const outcome = await moveMoney('pledge', 'repayment', params)
      // The page below shows what has become of the loan.
      if (outcome !== 'refused') this.props.close()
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
          <p className="pt-6 text-12 text-gray02">{`${localized('可用')} ${available.value ?? '--'} ${coin}`}</p>
        </div>
        <LabelRow label={localized('本金欠款')}>{`${detail.remainingPrincipal} ${coin}`}</LabelRow>
        <LabelRow label={localized('利息欠款')}>{`${detail.remainingInterest} ${coin}`}</LabelRow>
      </CommonPage>
    )
  },
)
