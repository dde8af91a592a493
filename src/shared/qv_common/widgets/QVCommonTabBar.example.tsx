import { observer } from 'mobx-react-lite'
import { CommonTabBarView } from './CommonTabBarView'
import { QVCommonTabBar } from './QVCommonTabBar'
import { QVSegmentView } from './QVSegmentView'
import { TabController } from './TabController'

const tabs = new TabController()
const titles = ['First', 'Second', 'Third']

export const Example = observer(() => (
  <>
    <QVSegmentView tabs={tabs} data={titles} className="w-full" />
    <QVCommonTabBar tabs={tabs} data={titles} />
    <QVCommonTabBar tabs={tabs} data={titles} fixed />
    <CommonTabBarView tabs={tabs} className="h-60">
      {titles.map((title) => (
        <p key={title} className="rounded-4 bg-dark03 p-16 text-center text-14">
          {title}
        </p>
      ))}
    </CommonTabBarView>
  </>
))
