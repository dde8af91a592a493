import type { Tab } from 'qv_common/widgets/CommonTabsPage'
import { FilterButton } from 'qv_common/widgets/FilterButton'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { localized } from '../../assets/localized'
import type { Pair } from '../../calls/orderRecords'
import { QVEntrustHistoryPage, QVEntrustHistoryPageState } from './QVEntrustHistoryPage'
import { QVEntrustLimitPage, QVEntrustLimitPageState } from './QVEntrustLimitPage'
import { QVEntrustPlanPage, QVEntrustPlanPageState } from './QVEntrustPlanPage'

export interface OrderRecordsProps extends Pair {
  /** The lists begin with the orders of that market alone, which the user comes from. */
  useCustomConfig?: boolean
}

/** The orders of one account. */
export function orderRecords(category: TransactionCategory, { useCustomConfig, ...from }: OrderRecordsProps) {
  const options = { useCustomConfig }
  return {
    current: new QVEntrustLimitPageState(category, from, options),
    history: new QVEntrustHistoryPageState(category),
    plan: new QVEntrustPlanPageState(category, from, options),
  }
}

export const orderTabs = (records: ReturnType<typeof orderRecords>): readonly Tab<'current' | 'history' | 'plan'>[] => [
  { name: 'current', title: localized('当前委托'), page: <QVEntrustLimitPage state={records.current} /> },
  {
    name: 'history',
    title: localized('历史委托'),
    page: <QVEntrustHistoryPage state={records.history} />,
    actions: <FilterButton records={records.history} />,
  },
  {
    name: 'plan',
    title: localized('计划委托'),
    page: <QVEntrustPlanPage state={records.plan} />,
    actions: <FilterButton records={records.plan} />,
  },
]
