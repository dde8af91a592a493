import { isOnline } from 'platform/network'
import { PageState } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { commonEventBus, HomeRefreshCompleteEvent } from 'qv_common/utils/EventBus'
import { openLogin } from 'qv_common/utils/signedIn'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { askUntilAnswered } from '../../calls/askUntilAnswered'
import { loadMarketPage } from '../../openPages'
import { favouriteRows, getAppHotMarketCms } from '../../stores/areas'
import { renewFavourites, requestFavourites } from '../../stores/favouriteChanges'
import { knownMarkets, type Rows } from '../../stores/knownMarkets'
import { followPrices, reloadPrices } from '../../stores/prices'
import { QVHomeRankingListItemUtils } from '../../stores/QVHomeRankingListItemUtils'

export type HomeTab = 'favorites' | 'hot'

const hotKey = 'cacheHotMarketData'

/** The markets of the home tab: the user's favourites, or those that are talked about. */
export class QVHomeMarketRankingListState extends PageState {
  rankingTab: 'rankingFutures' | 'rankingList' = 'rankingList'
  private chosen: HomeTab = 'hot'
  private hotMarketList = QVHomeRankingListItemUtils.readDataFromCache(hotKey)

  /** Nobody has favourites without being signed in. */
  get homeTab(): HomeTab {
    return QVUserInfoManager.sharedInstance.isLogin ? this.chosen : 'hot'
  }

  private get hot(): Rows | undefined {
    return this.hotMarketList && knownMarkets().named(this.hotMarketList, 'spot')
  }

  get rows(): Rows | undefined {
    if (this.homeTab === 'hot') return this.hot
    const lists = [favouriteRows('futures'), favouriteRows('spot')]
    const known = lists.flatMap((rows = []) => rows)
    return known.length || !lists.includes(undefined) ? known : undefined
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => knownMarkets().follow(),
    )
    askUntilAnswered(this, {
      about: () => QVTransactionConfig.shareInstance.legalType,
      ask: getAppHotMarketCms,
      take: (names) => {
        this.hotMarketList = names
        // Where most taps lead from here. The home tab itself comes first.
        setTimeout(() => isOnline() && loadMarketPage().catch(() => {}), 1000)
      },
    })
    renewFavourites(this, () => this.homeTab === 'favorites')
    this.whileVisible(
      () => [],
      () => () => QVHomeRankingListItemUtils.saveToCache(this.hot ?? [], hotKey),
    )
    followPrices(this, { rows: () => (this.rankingTab === 'rankingList' ? this.rows : undefined) })
    this.own(commonEventBus.on(HomeRefreshCompleteEvent, () => this.visible && this.reload()))
  }

  private reload(): void {
    void reloadPrices()
    if (this.homeTab === 'favorites') void requestFavourites()
  }

  chooseTab(tab: HomeTab): void {
    if (tab === 'favorites' && !QVUserInfoManager.sharedInstance.isLogin) void openLogin()
    else this.chosen = tab
  }
}
