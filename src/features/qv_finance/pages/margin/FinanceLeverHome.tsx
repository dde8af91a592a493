import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { Figure } from 'qv_common/widgets/Figure'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { QVSegmentView } from 'qv_common/widgets/QVSegmentView'
import { localized } from '../../assets/localized'
import { type Worth, written } from '../../model/Worth'
import { openBorrowRepay, openLeverRecords } from '../../openPages'
import { headerValuation } from '../../stores/choices'
import { marginKinds } from '../../stores/tabs'
import { CheckedText } from '../../widgets/CheckedText'
import { FinanceHeader, RecordsButton, TransferButton } from '../../widgets/FinanceHeader'
import { FiatEstimate, Private } from '../../widgets/Money'
import type { BorrowRepay } from '../borrowRepay/FinanceBorrowRepayState'
import { crossLoans, isolatedLoans } from '../borrowRepay/loans'
import { FinanceLeverState } from './FinanceLeverState'
import { FinanceRisk } from './FinanceRisk'
import { CrossRow, PairRow } from './LeverRows'

interface Props {
  page: FinanceLeverState
}

interface TotalProps {
  label: string
  explanation?: string
  worth?: Worth
}

const Total = observer(({ worth, ...label }: TotalProps) => {
  const money = headerValuation().current
  return (
    <Figure {...label}>
      <Private>
        {written(worth, money)} {money}
      </Private>
      <span className="block text-12 text-gray02">
        <FiatEstimate worth={worth} />
      </span>
    </Figure>
  )
})

const Loans = observer(({ page, type }: Props & { type: BorrowRepay }) => (
  <CommonButton
    buttonSize="SMALL"
    look="gray"
    className="w-full"
    onClick={() =>
      void openBorrowRepay({ account: page.isIsolated ? isolatedLoans('BTC', 'USDT') : crossLoans('BTC'), type })
    }
  >
    {localized(type === 'repay' ? '还款' : '借款')}
  </CommonButton>
))

const Header = observer(({ page }: Props) => {
  const { worth, equity, borrowed, isIsolated } = page
  const { value: cross } = page.cross
  return (
    <FinanceHeader
      title={localized('总资产')}
      worth={worth}
      right={!isIsolated && <FinanceRisk status={cross?.status ?? '0'} rate={cross?.repayLevelShow ?? '-'} />}
    >
      <div className="mt-16 grid grid-cols-2 gap-12">
        <Total label={localized('全部借款')} worth={borrowed} />
        <Total
          label={localized('账户权益')}
          explanation={`${localized('账户权益')}=${localized('总资产')}-${localized('全部借款')}`}
          worth={equity}
        />
      </div>
      <div className="mt-16 grid grid-cols-3 gap-8">
        <Loans page={page} type="borrow" />
        <Loans page={page} type="repay" />
        <TransferButton />
      </div>
    </FinanceHeader>
  )
})

const Rows = observer(({ page }: Props) => {
  const state = { failed: page.shown.failed, onRetry: page.shown.load, className: 'py-40' }
  if (page.isIsolated)
    return (
      <>
        <CommonStateView {...state} data={page.shownPairs}>
          {(pairs) => (
            <WindowedRows data={pairs}>
              {(account) => <PairRow key={`${account.cShowName}/${account.fShowName}`} account={account} />}
            </WindowedRows>
          )}
        </CommonStateView>
        {page.pairs.value && page.isPart && (
          <CommonStatusView status="networkError" onRetry={page.pairs.load} className="pt-40" />
        )}
      </>
    )
  return (
    <CommonStateView {...state} data={page.shownCoins}>
      {(coins) => (
        <WindowedRows data={coins}>
          {(row) => <CrossRow key={row.key} row={row} account={page.cross.value} />}
        </WindowedRows>
      )}
    </CommonStateView>
  )
})

/** What the user has in margin accounts, and what they owe there. */
export const FinanceLeverHome = page(
  () => new FinanceLeverState(),
  (page) => (
    <QVESmartRefresher onRefresh={page.refresh}>
      <div className="flex items-center justify-between bg-dark02 pt-8 pr-4 pl-16">
        <QVSegmentView tabs={marginKinds()} data={[localized('逐仓'), localized('全仓')]} className="h-32" />
        <RecordsButton
          name={localized('杠杆记录')}
          onTap={() => void openLeverRecords({ isIsolated: page.isIsolated, type: 'transaction' })}
        />
      </div>
      <Header page={page} />
      <section className="mt-8 bg-dark02 pb-16">
        <header className="flex flex-wrap gap-x-24 border-dark04 border-b px-16 py-4">
          <CheckedText choice={page.filter.smallAssets}>{localized('隐藏小额账户')}</CheckedText>
          <CheckedText choice={page.filter.liabilities}>{localized('仅显示有负债')}</CheckedText>
        </header>
        <Rows page={page} />
      </section>
    </QVESmartRefresher>
  ),
)
