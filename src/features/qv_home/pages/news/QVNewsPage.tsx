import { page } from 'platform/PageState'
import { QVNavigator } from 'qv_common/navigator/QVNavigator'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import type { ReactNode } from 'react'
import { ActivityHomeView } from './ActivityHomeView'
import { localized } from './assets/localized'
import { FlashHomeView } from './FlashHomeView'
import { NewsHomeView } from './NewsHomeView'
import { NoticeHomeView } from './NoticeHomeView'
import { type ActivityType, QVNewsPageState } from './QVNewsPageState'

const titles = { notice: '公告', activity: '活动', news: '资讯', flash: '快讯' } as const

const views: Record<ActivityType, (page: QVNewsPageState, jumpUrl: string) => ReactNode> = {
  notice: ({ notice }) => <NoticeHomeView key="notice" list={notice} />,
  activity: ({ activity }, jumpUrl) => <ActivityHomeView key="activity" list={activity} jumpUrl={jumpUrl} />,
  news: ({ news }) => <NewsHomeView key="news" list={news} />,
  flash: ({ flash }) => <FlashHomeView key="flash" list={flash} />,
}

/** What the exchange has to tell, by kinds. The way back leads to the first page, wherever this one was opened. */
export const QVNewsPage = page(
  (_: { jumpUrl?: string }) => new QVNewsPageState(),
  (page, { jumpUrl = '' }) => (
    <main className="flex h-full flex-col bg-dark01">
      <CommonAppBar className="bg-dark01" useLargeTitle={false} backCallback={() => QVNavigator.popToRoot()} />
      <QVCommonTabBar
        tabs={page.tabs}
        data={page.tabBarData.map((type) => localized(titles[type]))}
        className="shrink-0 text-18"
      />
      <CommonTabBarView tabs={page.tabs}>{page.tabBarData.map((type) => views[type](page, jumpUrl))}</CommonTabBarView>
    </main>
  ),
)
