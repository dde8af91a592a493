import { reaction, when } from 'mobx'
import { device, lightHaptic } from 'platform/device'
import { observed, PageState, page } from 'platform/PageState'
import { every, gathered, wait } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { updates } from 'qv_common/utils/openText'
import { openLogin } from 'qv_common/utils/signedIn'
import { LoadingView } from 'qv_common/widgets/CommonStatusView'
import { LoadedScreen } from 'qv_common/widgets/LoadedScreen'
import { TabAround } from 'qv_common/widgets/tabStrip'
import type { QVFinance } from 'qv_finance/QVFinance'
import type { QvDiff } from 'qv_futures/QvDiff'
import { type HomeTab, homeTabs } from 'qv_module_service/homeTabs'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import type { ReactNode } from 'react'
import { startStep } from '../startStep'
import { startUp } from '../startUp'
import { whileForeground } from '../whileForeground'
import { HomeTabBar, titleId } from './HomeTabBar'

let homePage: ReactNode
const loadHomePage = async () => (await import('./HomePage')).renderHomePage()

/** index.html shows the home tab already: the first drawing looks the same if this is done before. */
export async function prepareHomePage(): Promise<void> {
  const giveUp = new Promise<undefined>((end) => setTimeout(end, 1000))
  homePage = await Promise.race([loadHomePage(), giveUp])
}

/** What each tab shows, loaded when the tab is first chosen. */
const pages: Record<HomeTab, () => ReactNode | Promise<ReactNode>> = {
  home: () => homePage ?? loadHomePage(),
  trans: async () => (await import('qv_transaction/pages/trade/openTransactionPage')).openTransactionPage(),
  diff: async () => QVModuleService.use<QvDiff>('qv_diff')?.renderDiffModule(),
  finance: async () => QVModuleService.use<QVFinance>('qv_finance')?.renderFinancePage(),
  message: async () => QVModuleService.use<QVParley>('qv_parley')?.renderMessages(),
}

/** The tabs whose page has come once, or is known not to. */
const seen = observed({ tabs: [] as readonly HomeTab[] })

function load(tab: HomeTab): ReactNode | Promise<ReactNode> {
  const page = pages[tab]()
  const end = () => {
    if (!seen.tabs.includes(tab)) seen.tabs = [...seen.tabs, tab]
  }
  if (page instanceof Promise) page.then(end, end)
  else end()
  return page
}

/** Ends when the chosen tab has its page: on a slow line nothing else may load before. A line that is dead holds up nothing. */
export async function untilSeen(): Promise<void> {
  const isSeen = when(() => startUp.route !== '/' || startUp.opening || seen.tabs.includes(homeTabs.chosen))
  await Promise.race([isSeen, wait(10_000)])
}

const needsSession = (tab: HomeTab) => tab === 'finance' || tab === 'message'

async function startLaunchChain(isHere: () => boolean): Promise<void> {
  await untilSeen()
  const { QVLaunchManager } = await import('qv_launch/QVLaunchManager')
  updates.allowUse = await QVLaunchManager.startLuanchAppWithOption(isHere).catch((error) => {
    console.warn(`Nothing is known of an update. ${error}`)
    return true
  })
}

async function checkHotFix(): Promise<void> {
  await untilSeen()
  const { QVHotFixManager } = await import('qv_hotfix/QVHotFixManager')
  await QVHotFixManager.checkHotFix()
}

class HomeTabbarScaffoldState extends PageState {
  readonly session = QVUserInfoManager.sharedInstance
  /** Tabs that have a page: it is made at the first visit and kept. */
  visited: readonly HomeTab[] = []
  lastTab: HomeTab = 'home'
  moves = 0
  unreadMsgCount = 0

  override initState(): void {
    homeTabs.chosen = 'home'
    const isHere = stillHere()
    // Where no session is to come, the first page need not wait for it.
    if (!this.session.wasLogin) this.visited = ['home']
    this.own(
      reaction(
        () => homeTabs.chosen,
        () => this.onTabChange(),
      ),
    )
    this.own(
      when(
        () => startUp.sessionKnown,
        () => this.onSessionKnown(isHere),
      ),
    )
    this.whileVisible(
      () => [homeTabs.chosen === 'message'],
      (reading) => (reading ? every(1500, () => this.fetchUnreadMsgCount()) : undefined),
    )
  }

  private onSessionKnown(isHere: () => boolean): void {
    const count = () => void this.fetchUnreadMsgCount()
    this.own(this.session.addObserver({ didLoginSuccess: count, didLogout: () => this.onLogout() }))
    const countSoon = gathered(1000, count)
    QVModuleService.addObserverHandle('unReadChatCount', countSoon, 'qv_parley')
    this.own(() => QVModuleService.removeObserverHandle('unReadChatCount', countSoon, 'qv_parley'))
    this.own(whileForeground(() => every(5000, InitConfigInterface.getFiatCurrencyExchangeRates)))
    this.openTab()
    void startStep('The question for updates', () => startLaunchChain(isHere))
    if (device.isAndroid) void startStep('The question for hot fixes', checkHotFix)
  }

  private onLogout(): void {
    this.unreadMsgCount = 0
    this.visited = this.visited.filter((tab) => !needsSession(tab))
    if (needsSession(homeTabs.chosen)) homeTabs.chosen = 'home'
  }

  private onTabChange(): void {
    lightHaptic()
    this.moves++
    if (startUp.sessionKnown) this.openTab()
  }

  /** Makes the chosen tab's page at its first visit, or asks to sign in. */
  private openTab(): void {
    const { chosen } = homeTabs
    if (needsSession(chosen) && !this.session.isLogin) {
      homeTabs.chosen = this.lastTab
      void openLogin()
      return
    }
    this.lastTab = chosen
    if (!this.visited.includes(chosen)) this.visited = [...this.visited, chosen]
    void this.fetchUnreadMsgCount()
  }

  private async fetchUnreadMsgCount(): Promise<void> {
    if (!this.session.isLogin) return
    try {
      this.unreadMsgCount = (await QVModuleService.use<QVParley>('qv_parley')?.getChatListUnReadCount()) ?? 0
    } catch (error) {
      console.warn(`The unread messages are not known. ${error}`)
    }
  }
}

/** The home screen: five tabs, each with the first page of a feature. */
export const HomeTabbarScaffold = page(
  () => new HomeTabbarScaffoldState(),
  (page) => (
    <div className="flex h-full flex-col bg-dark01">
      <main className="relative min-h-0 grow [--foot:0px]">
        {page.visited.map((tab) => (
          <div
            key={needsSession(tab) ? `${tab} ${page.session.userId}` : tab}
            className="absolute inset-0"
            hidden={tab !== homeTabs.chosen}
          >
            <TabAround value={titleId(tab)}>
              <LoadedScreen load={() => load(tab)} />
            </TabAround>
          </div>
        ))}
        {!seen.tabs.includes(homeTabs.chosen) && <LoadingView className="absolute inset-0 bg-dark02" />}
      </main>
      <HomeTabBar
        chosen={homeTabs.chosen}
        moves={page.moves}
        unread={page.session.isLogin ? page.unreadMsgCount : 0}
        onChoice={(tab) => {
          homeTabs.chosen = tab
        }}
      />
    </div>
  ),
)
