import { observer } from 'mobx-react-lite'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { QVTradeEntrustHead } from 'qv_trade_base/widgets/QVTradeEntrustHead'
import { localized } from '../../common/localized'
import { QVEntrustLimitItem } from '../../view/QVEntrustLimitItem'
import { QVEntrustPlanItem } from '../../view/QVEntrustPlanItem'
import { allEntrustOnTap, entrustRevokeOnPress } from './QVTransactionPageAction'
import { navigateToEntrustPage } from './QVTransactionPageNavigator'
import type { QVTransactionPageState } from './QVTransactionPageState'

interface Props {
  page: QVTransactionPageState
}

/** Stays below the market's name when the page is scrolled. */
export const EntrustHeader = observer(({ page }: Props) => {
  const { limitEntrustCount, planEntrustCount } = page.market.account
  return (
    <div className="sticky top-51 z-1 border-dark04 border-b">
      <QVTradeEntrustHead
        limitCount={limitEntrustCount}
        planCount={planEntrustCount}
        isLimit={page.entrustListType === 'limit'}
        onChange={(isLimit) => {
          page.entrustListType = isLimit ? 'limit' : 'plan'
        }}
        recordListOnTap={() => allEntrustOnTap(page)}
      />
    </div>
  )
})

export const EntrustList = observer(({ page }: Props) => {
  const { currency, exchange, account } = page.market
  const { limitEntrustList, limitEntrustCount, planEntrustList, planEntrustCount } = account
  const isLimit = page.entrustListType === 'limit'
  const [length, count] = isLimit
    ? [limitEntrustList.length, limitEntrustCount]
    : [planEntrustList.length, planEntrustCount]
  const order = (id: string) => ({ currency, exchange, onRevoke: () => void entrustRevokeOnPress(page, id) })
  if (!length) return <CommonStatusView status="noData" className="py-60" />
  return (
    <div className="pb-24">
      {isLimit
        ? limitEntrustList.map((model) => (
            <QVEntrustLimitItem key={model.entrustId} model={model} {...order(model.entrustId)} />
          ))
        : planEntrustList.map((model) => (
            <QVEntrustPlanItem key={model.entrustId} model={model} {...order(model.entrustId)} />
          ))}
      {length < count && (
        <button
          type="button"
          className="h-48 w-full text-12 text-gray02 active:opacity-60"
          onClick={() => void navigateToEntrustPage(page, true)}
        >
          {localized('查看全部委托')} ({count})
        </button>
      )}
    </div>
  )
})
