import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { localized } from '../../assets/localized'
import { type CrossLeverAssets, isCoin, requestCrossLeverAssets, totalOf } from '../../calls/margin'
import { openBorrowRepay, openTransfer } from '../../openPages'
import { CoinMarkets } from '../../widgets/CoinMarkets'
import { CoinTitle } from '../../widgets/CoinTitle'
import { crossLoans } from '../borrowRepay/loans'
import { FinanceRisk } from './FinanceRisk'

interface Props {
  coin: string
  /** The account as the user has just seen it. */
  account?: CrossLeverAssets
}

export class FinanceCrossLeverDetailsState extends PageState {
  readonly account: Balance<CrossLeverAssets>

  constructor({ account }: Props) {
    super()
    this.account = new Balance(requestCrossLeverAssets, account)
  }

  override initState(): void {
    follow(this, () => [this.account])
  }
}

const Figures = observer(({ account, coin }: { account: CrossLeverAssets; coin: string }) => {
  const row = account.list.find((one) => isCoin(one, coin))
  return (
    <section className="flex flex-col gap-12 pb-16 text-14">
      <CoinTitle coin={coin} />
      <LabelRow label={localized('风险率')}>
        <FinanceRisk status={account.status} rate={account.repayLevelShow} />
      </LabelRow>
      <LabelRow label={localized('总资产')}>{`${row ? totalOf(row) : '--'} ${coin}`}</LabelRow>
      <LabelRow label={localized('可用')}>{row?.amount ?? '--'}</LabelRow>
      <LabelRow label={localized('已借')}>{row?.loanIn ?? '--'}</LabelRow>
      <LabelRow label={localized('利息')}>{row?.overdraft ?? '--'}</LabelRow>
      <LabelRow label={localized('估值')}>{`¥ ${row?.amountToCny ?? '--'}`}</LabelRow>
      {/* The exchange does not tell it. */}
      <LabelRow label={`${localized('估值')} (BTC)`}>--</LabelRow>
    </section>
  )
})

/** A coin of the cross margin account. */
export const FinanceCrossLeverDetails = page(
  (props: Props) => new FinanceCrossLeverDetailsState(props),
  ({ account }, { coin }) => (
    <CommonPage
      title={localized('全仓资产')}
      footer={
        <>
          <CommonButton onClick={() => void openTransfer({ type: 'crossLeverAccount', currencyType: coin })}>
            {localized('划转')}
          </CommonButton>
          <CommonButton look="gray" onClick={() => void openBorrowRepay({ account: crossLoans(coin), type: 'borrow' })}>
            {localized('借款/还款')}
          </CommonButton>
        </>
      }
    >
      <LoadedView of={account}>{(known) => <Figures account={known} coin={coin} />}</LoadedView>
      <div className="-mx-16">
        <CoinMarkets coin={coin} type="2" />
      </div>
    </CommonPage>
  ),
)
