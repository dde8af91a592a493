import { observer } from 'mobx-react-lite'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { LoadedScreen } from 'qv_common/widgets/LoadedScreen'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import type { ReactNode } from 'react'
import { localized } from '../common/localized'
import { type FinanceHomeCombinationType, financeHome, financeTabs } from '../common/tabs'
import { FinanceOverviewHome } from './finance_overview/FinanceOverviewHome'
import { FinanceSpotHome } from './finance_spot/FinanceSpotHome'

const loadFutures = async () => {
  const { FinanceFuturesHome } = await import('./finance_futures/FinanceFuturesHome')
  return <FinanceFuturesHome />
}

interface Page {
  title: '总览' | '现货' | '合约'
  view: ReactNode
}
const pages: Partial<Record<FinanceHomeCombinationType, Page>> = {
  overview: { title: '总览', view: <FinanceOverviewHome /> },
  spot: { title: '现货', view: <FinanceSpotHome /> },
  futures: { title: '合约', view: <LoadedScreen load={loadFutures} /> },
}

/** The finance tab: what the user has, by account. */
export const QVFinancePage = observer(() => {
  const shown = financeHome.shown.flatMap((kind) => pages[kind] ?? [])
  return (
    <main className="flex h-full flex-col bg-dark01 pt-[env(safe-area-inset-top)]">
      <QVCommonTabBar tabs={financeTabs()} data={shown.map(({ title }) => localized(title))} className="shrink-0" />
      <CommonTabBarView tabs={financeTabs()}>{shown.map(({ view }) => view)}</CommonTabBarView>
    </main>
  )
})
