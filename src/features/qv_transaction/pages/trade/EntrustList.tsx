import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { useSteadyTaps } from 'qv_common/widgets/useSteadyTaps'
import { QVTradeEntrustHead } from 'qv_trade_base/widgets/QVTradeEntrustHead'
import type { ReactElement } from 'react'
import { localized } from '../../assets/localized'
import { navigateToEntrustPage } from './navigation'
import { QVEntrustLimitItem } from './QVEntrustLimitItem'
import { QVEntrustPlanItem } from './QVEntrustPlanItem'
import type { QVTransactionPageState } from './QVTransactionPageState'
import { reloadUserData } from './reload'
import { allEntrustOnTap, entrustRevokeOnPress } from './taps'

interface Props {
  page: QVTransactionPageState
}

/** Stays below the market's name when the page is scrolled. */
export const EntrustHeader = observer(({ page }: Props) => {
  const { limitEntrustCount, planEntrustCount } = page.market.account
  const none = QVUserInfoManager.sharedInstance.isLogin ? undefined : 0
  return (
    <div className="sticky top-51 z-1 border-dark04 border-b">
      <QVTradeEntrustHead
        lists={[
          ['limit', localized('当前委托'), limitEntrustCount ?? none],
          ['plan', localized('计划委托'), planEntrustCount ?? none],
        ]}
        chosen={page.entrustListType}
        onChange={(list) => {
          page.entrustListType = list
        }}
        recordListOnTap={() => allEntrustOnTap(page)}
      />
    </div>
  )
})

export const EntrustList = observer(({ page }: Props) => {
  const { currency, exchange, account } = page.market
  const { limitEntrustList, planEntrustList } = account
  const about = ({ entrustId }: { entrustId: string }) => ({
    currency,
    exchange,
    onRevoke: () => entrustRevokeOnPress(page, entrustId),
  })
  const retry = () => reloadUserData(page)
  const rows: readonly ReactElement[] | undefined =
    page.entrustListType === 'limit'
      ? limitEntrustList?.map((model) => <QVEntrustLimitItem key={model.entrustId} model={model} {...about(model)} />)
      : planEntrustList?.map((model) => <QVEntrustPlanItem key={model.entrustId} model={model} {...about(model)} />)
  return (
    <>
      <CommonStateView
        data={account.failed && !rows?.length ? undefined : rows}
        failed={account.failed}
        onRetry={retry}
        signedOut="noData"
        className="pt-24 pb-60"
      >
        {(rows) => (
          <div className="pb-24">
            <Rows rows={rows} />
            {page.hasMoreOrders && (
              <button
                type="button"
                className="h-48 w-full text-12 text-gray02 active:opacity-60"
                onClick={() => void navigateToEntrustPage(page, true)}
              >
                {localized('查看全部委托')} ({page.entrustCount})
              </button>
            )}
          </div>
        )}
      </CommonStateView>
      {!!rows?.length && account.failed && <CommonStatusView status="networkError" onRetry={retry} className="pb-24" />}
    </>
  )
})

const Rows = observer(({ rows }: { rows: readonly ReactElement[] }) => {
  const steady = useSteadyTaps(rows.map(({ key }) => key))
  return rows.map((row, at) => (
    <div key={row.key} className="contents" onClickCapture={steady(at)}>
      {row}
    </div>
  ))
})
