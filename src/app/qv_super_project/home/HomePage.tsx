import { Search, UserRound } from 'lucide-react'
import { commonEventBus, HomeRefreshCompleteEvent } from 'qv_common/utils/EventBus'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import type { QVMarket } from 'qv_market/QVMarket'
import { QVModuleService } from 'qv_module_service/QVModuleService'

const markets = ['BTC', 'ETH', 'XRP'].map((currencyType) => ({ currencyType, exchangeType: 'USDT' }))

/** The home tab: the way to the account, and the markets. */
export async function renderHomePage() {
  const market = QVModuleService.use<QVMarket>('qv_market')
  const [cards, ranking] = await Promise.all([
    market?.renderHomeSimpleMarketList(markets),
    market?.renderMarketRankingList(),
  ])
  return (
    <div className="flex h-full flex-col">
      <CommonAppBar
        useLargeTitle={false}
        leading={
          <AppBarButton aria-label="Account" onClick={() => void QVModuleService.pushPage('qv_usercenter', 'Home')}>
            <UserRound className="size-24" />
          </AppBarButton>
        }
        actions={
          <AppBarButton aria-label="Search" onClick={() => void market?.goToSearchMarketPage()}>
            <Search className="size-24" />
          </AppBarButton>
        }
      />
      <QVESmartRefresher
        className="min-h-0 flex-1 bg-dark02"
        onRefresh={async () => commonEventBus.fire(new HomeRefreshCompleteEvent())}
      >
        {cards}
        {ranking}
      </QVESmartRefresher>
    </div>
  )
}
