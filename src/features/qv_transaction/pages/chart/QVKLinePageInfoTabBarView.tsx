import { observer } from 'mobx-react-lite'
import { FlexibleTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { useState } from 'react'
import { localized } from '../../assets/localized'
import { CoinInfoPage } from './info/CoinInfoPage'
import { QVMarketHistoryView } from './info/QVMarketHistoryView'
import { QVOrderBookView } from './info/QVOrderBookView'
import { TransactionFundDataPage } from './info/TransactionFundDataPage'

const all = [
  ['委托订单', QVOrderBookView],
  ['最新成交', QVMarketHistoryView],
  ['交易数据', TransactionFundDataPage],
  ['币种信息', CoinInfoPage],
] as const

/** What else is known of the market. Each tab is made anew for another one; contracts have neither flows nor a profile. */
export const QVKLinePageInfoTabBarView = observer(function InfoTabs({ source }: { source: KLineSource }) {
  const [tabs] = useState(() => new TabController())
  const shown = source.funds ? all : all.slice(0, 2)
  return (
    <section className="mt-4 bg-dark02">
      <QVCommonTabBar
        tabs={tabs}
        data={shown.map(([title]) => localized(title))}
        label={localized('市场信息')}
        fixed
        className="border-dark04 border-b text-14"
      />
      <FlexibleTabBarView tabs={tabs}>
        {shown.map(([title, View]) => (
          // The page keeps its place while a tab fills.
          <div key={title} className="min-h-600">
            <View key={source.symbol} source={source} />
          </div>
        ))}
      </FlexibleTabBarView>
    </section>
  )
})
