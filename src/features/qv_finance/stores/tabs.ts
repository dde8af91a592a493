import { observed } from 'platform/PageState'
import { ofSession } from 'qv_common/model/ofSession'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { TabController } from 'qv_common/widgets/TabController'
import { homeTabs } from 'qv_module_service/homeTabs'

/** The kinds of finance pages, by whose places other modules and links choose one. */
const kinds = ['overview', 'spot', 'lever', 'futures', 'management', 'quantitative', 'pledge'] as const
export type FinanceHomeCombinationType = (typeof kinds)[number]

/** The tabs that there are now; the pages of other kinds wait until the exchange offers them. */
export const financeHome = observed({ shown: ['overview', 'spot', 'futures'] as readonly FinanceHomeCombinationType[] })

export const financeTabs = ofSession(() => new TabController())

/** The two back ends of contracts. */
export type FuturesCategory = 'usd' | 'diff'

/** Whose account the futures tab shows. */
export const futuresAccount = ofSession(() => observed({ category: 'usd' as FuturesCategory }))

/** Whose accounts the margin tab shows: 0 the isolated ones, 1 the cross one. */
export const marginKinds = ofSession(() => new TabController())

/** Chooses the tab of a kind, if it is shown. */
export function showFinanceTab(kind?: FinanceHomeCombinationType): void {
  const index = kind ? financeHome.shown.indexOf(kind) : -1
  if (index !== -1) financeTabs().select(index)
}

/** Brings the user to the finance tab, from wherever they are. The margin tab opens on the cross account for 1. */
export function navigateToFinancePage(pageTypeIndex = 0, leverTypeIndex?: number): void {
  if (kinds[pageTypeIndex] === 'lever') marginKinds().select(Number(leverTypeIndex === 1))
  showFinanceTab(kinds[pageTypeIndex])
  // Without a session the tab opens the log-in page, which has to stay.
  QVNavigator.popToRoot()
  homeTabs.chosen = 'finance'
}
