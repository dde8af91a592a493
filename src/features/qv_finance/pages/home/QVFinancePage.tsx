import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { LoadedScreen } from 'qv_common/widgets/LoadedScreen'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import type { ReactNode } from 'react'
import { localized } from '../../assets/localized'
import { type FinanceHomeCombinationType, financeHome, financeTabs } from '../../stores/tabs'
import { FinanceSpotHome } from '../spot/FinanceSpotHome'
import { FinanceOverviewHome } from './FinanceOverviewHome'

const loadMargin = async () => {
  const { FinanceLeverHome } = await import('../margin/FinanceLeverHome')
  return <FinanceLeverHome />
}
const loadFutures = async () => {
  const { FinanceFuturesHome } = await import('../futures/FinanceFuturesHome')
  return <FinanceFuturesHome />
}
const loadBots = async () => {
  const { FinanceQuantitativeHome } = await import('../bots/FinanceQuantitativeHome')
  return <FinanceQuantitativeHome />
}
const loadSavings = async () => {
  const { FinanceManagementHome } = await import('../savings/FinanceManagementHome')
  return <FinanceManagementHome />
}
const loadPledges = async () => {
  const { FinancePledgeHome } = await import('../pledge/FinancePledgeHome')
  return <FinancePledgeHome />
}

interface Page {
  title: '总览' | '现货' | '杠杆' | '合约' | '理财' | '量化' | '质押'
  view: ReactNode
}
const pages: Record<FinanceHomeCombinationType, Page> = {
  overview: { title: '总览', view: <FinanceOverviewHome /> },
  spot: { title: '现货', view: <FinanceSpotHome /> },
  lever: { title: '杠杆', view: <LoadedScreen load={loadMargin} /> },
  futures: { title: '合约', view: <LoadedScreen load={loadFutures} /> },
  management: { title: '理财', view: <LoadedScreen load={loadSavings} /> },
  quantitative: { title: '量化', view: <LoadedScreen load={loadBots} /> },
  pledge: { title: '质押', view: <LoadedScreen load={loadPledges} /> },
}

class QVFinancePageState extends PageState {
  override initState(): void {
    // The tab goes with the session, and the user sees why.
    const didLogout = () => CommonToast.show(localized('退出登录'))
    this.own(QVUserInfoManager.sharedInstance.addObserver({ didLogout }))
  }
}

/** The finance tab: what the user has, by account. */
export const QVFinancePage = page(
  () => new QVFinancePageState(),
  () => {
    const shown = financeHome.shown.map((kind) => pages[kind])
    return (
      <div className="flex h-full flex-col bg-dark01 pt-[env(safe-area-inset-top)]">
        <QVCommonTabBar tabs={financeTabs()} data={shown.map(({ title }) => localized(title))} className="shrink-0" />
        <CommonTabBarView tabs={financeTabs()}>{shown.map(({ view }) => view)}</CommonTabBarView>
      </div>
    )
  },
)
