import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { openLogin } from 'qv_common/utils/signedIn'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { favourites } from 'qv_trade_base/utils/Favourites'
import { localized } from '../../assets/localized'
import { requestHotChatId } from '../../calls/hotChat'
import { QVTransMarketCompareDialog } from '../../widgets/QVTransMarketCompareDialog'
import { storeChanges, storedChoice } from './KLineChoice'
import { KLineMarket } from './KLineMarket'

const mostFavourites = 42

/** The page of one market; the user may go on to another one. */
export class QVKLinePageState extends BasePageState {
  readonly routeName = 'KLinePage'
  readonly choice = storedChoice()
  market: KLineMarket

  constructor(
    source: KLineSource,
    /** The account with which the user came. */
    readonly category: TransactionCategory,
  ) {
    super()
    this.market = new KLineMarket(source)
  }

  override initState(): void {
    this.own(storeChanges(this.choice))
    this.whileVisible(
      () => [this.market],
      (market) => market.follow(),
    )
    this.whileVisible(
      () => [this.market],
      (market) => void reloadHotChat(market),
    )
  }

  show(source: KLineSource | undefined): void {
    if (source) this.market = new KLineMarket(source)
  }

  readonly marketNameOnTap = async () => this.show(await this.market.source.choose?.())

  readonly marketCompareOnTap = async () => {
    const { source } = this.market
    this.show(await source.compare?.((markets) => QVTransMarketCompareDialog.show(markets, source.prices)))
  }

  readonly favoriteOnTap = async () => {
    const { market } = this
    if (!QVUserInfoManager.sharedInstance.isLogin) {
      await openLogin()
      return
    }
    if (market.wantedFavourite !== undefined) return
    const wanted = !market.isFavourite
    const { spot = [], futures = [] } = favourites()
    if (wanted && spot.length + futures.length >= mostFavourites) {
      CommonToast.show(localized('Your_customized_trading_pairs_have_exceeded_the_maximum_quantity'), {
        toastType: 'failed',
      })
      return
    }
    market.wantedFavourite = wanted
    await market.source.favour?.(wanted)
    market.wantedFavourite = undefined
  }
}

async function reloadHotChat(market: KLineMarket): Promise<void> {
  market.hotChatId = await requestHotChatId(market.source.currency)
}
