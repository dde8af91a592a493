import { observer } from 'mobx-react-lite'
import { type ComponentProps, Fragment, type ReactNode } from 'react'
import { CommonAppBar } from './CommonAppBar'
import { CommonTabBarView } from './CommonTabBarView'
import { QVCommonTabBar } from './QVCommonTabBar'
import { TabController } from './TabController'

/** All about a tab in one place: what it is, what it is called and what it shows. */
export interface Tab<Name extends string = string> {
  name: Name
  title: string
  page: ReactNode
  /** At the right of the page's bar while the tab is chosen. */
  actions?: ReactNode
}

/** Tabs of which that one is chosen at first; the first one without a name. */
export const tabsOn = <Name extends string>(data: readonly Tab<Name>[], name?: Name): TabController =>
  new TabController(
    Math.max(
      0,
      data.findIndex((tab) => tab.name === name),
    ),
  )

interface Props extends Omit<ComponentProps<typeof CommonAppBar>, 'actions'> {
  tabs: TabController
  data: readonly Tab[]
  /** The titles share the width. */
  fixed?: boolean
}

/** A page of tabs under a bar. */
export const CommonTabsPage = observer(({ tabs, data, fixed, ...bar }: Props) => (
  <main className="flex h-full flex-col bg-dark02 text-white01">
    <CommonAppBar useLargeTitle={false} centerTitle {...bar} actions={data[tabs.index]?.actions} />
    <QVCommonTabBar
      tabs={tabs}
      data={data.map(({ title }) => title)}
      label={bar.title}
      fixed={fixed}
      className="shrink-0 border-dark04 border-b"
    />
    <CommonTabBarView tabs={tabs}>
      {data.map(({ name, page }) => (
        <Fragment key={name}>{page}</Fragment>
      ))}
    </CommonTabBarView>
  </main>
))
