import { reaction } from 'mobx'
import { PageState, page } from 'platform/PageState'
import { moveMoney, type Outcome } from 'qv_common/network/moveMoney'
import { Attempt } from 'qv_common/utils/Attempt'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonTabsPage, type Tab } from 'qv_common/widgets/CommonTabsPage'
import { PageContent } from 'qv_common/widgets/PageContent'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { TabController } from 'qv_common/widgets/TabController'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import type { PledgeRecordDetailModel } from '../../calls/pledge'
import { CoinAmountField } from '../../widgets/CoinAmountField'
import { followLoan } from './followLoan'

const kinds = {
  add: { title: '增加质押金', hint: '请输入您想增加的金额', limit: '可用', type: '1' },
  remove: { title: '移除质押金', hint: '请输入您想移除的金额', limit: '最多可以移除', type: '2' },
} as const
type PledgeAdjust = keyof typeof kinds

interface Props {
  detail: PledgeRecordDetailModel
  close: () => void
}

interface FormProps extends Props {
  kind: PledgeAdjust
  tabs: TabController
}

export class FinancePledgeAdjustState extends PageState {
  readonly amount = new TextController()
  readonly attempt = new Attempt()
  detail: PledgeRecordDetailModel

  constructor(private readonly props: FormProps) {
    super()
    this.detail = props.detail
  }

  override initState(): void {
    followLoan(this)
    // Who comes back to the form begins anew.
    const clear = () => {
      this.amount.text = ''
    }
    this.own(reaction(() => this.props.tabs.index, clear))
  }

  get limit(): string {
    const { detail } = this
    return this.props.kind === 'add' ? detail.available : detail.maxRemovableNumber
  }

  get canSubmit(): boolean {
    const amount = this.amount.text.trim()
    if (this.attempt.isRunning || !StringUtil.isNum(amount) || StringUtil.isZero(amount)) return false
    // A limit that is not known limits nothing.
    return !StringUtil.isNum(this.limit) || !StringUtil.greaterThanDecStr(amount, this.limit)
  }

  readonly submit = (): Promise<Outcome | undefined> =>
    this.attempt.run(async () => {
      const { kind, close } = this.props
      const { orderNo, pledgeCoinId: coin } = this.detail
      const params = { orderNo, type: kinds[kind].type, coin, number: this.amount.text.trim() }
      const outcome = await moveMoney('pledge', 'adjustPledgeRate', params)
      // The page below shows what has become of the loan.
      if (outcome !== 'refused') close()
      return outcome
    })
}

/** What is owed, with a point as the exchange writes it: "100.0". */
const debtOf = ({ remainingPrincipal, remainingInterest }: PledgeRecordDetailModel): string =>
  [remainingPrincipal, remainingInterest].every(StringUtil.isNum)
    ? StringUtil.doubleText(StringUtil.addDecStr(remainingPrincipal, remainingInterest))
    : '--'

const FinancePledgeAdjust = page(
  (props: FormProps) => new FinancePledgeAdjustState(props),
  ({ amount, limit, canSubmit, submit, detail }, { kind }) => {
    const [pledgeCoin, borrowCoin] = [detail.pledgeCoin.toUpperCase(), detail.borrowCoin.toUpperCase()]
    const texts = kinds[kind]
    return (
      <div className="flex h-full flex-col">
        <PageContent
          className="gap-16 pt-16 text-14"
          footer={
            <CommonButton disabled={!canSubmit} onClick={() => void submit()}>
              {localized('确认')}
            </CommonButton>
          }
        >
          <div>
            <CoinAmountField
              title={localized(texts.title)}
              placeholder={localized(texts.hint)}
              controller={amount}
              decimals={20}
              coin={pledgeCoin}
              max={limit}
            />
            <p className="pt-6 text-12 text-gray02">{`${localized(texts.limit)} ${limit} ${pledgeCoin}`}</p>
          </div>
          <LabelRow label={localized('借款金额')}>{`${debtOf(detail)} ${borrowCoin}`}</LabelRow>
          <LabelRow label={localized('质押金额')}>{`${detail.pledgeNumber} ${pledgeCoin}`}</LabelRow>
          <LabelRow label={localized('当前质押率')}>{detail.currentPledgeRate}</LabelRow>
        </PageContent>
      </div>
    )
  },
)

class FinancePledgeAdjustCombinationState extends PageState {
  readonly tabs = new TabController()
}

/** Adds to the pledge of a loan, or takes out of it. */
export const FinancePledgeAdjustCombination = page(
  (_: Props) => new FinancePledgeAdjustCombinationState(),
  ({ tabs }, props) => {
    const tab = (kind: PledgeAdjust): Tab<PledgeAdjust> => ({
      name: kind,
      title: localized(kinds[kind].title),
      page: <FinancePledgeAdjust {...props} kind={kind} tabs={tabs} />,
    })
    return <CommonTabsPage title={localized('调整质押率')} tabs={tabs} data={[tab('add'), tab('remove')]} fixed />
  },
)
