import { observed } from 'platform/PageState'
import { listOf, or, record, whole } from 'platform/read'
import { PagedList } from 'qv_common/widgets/PagedList'
import { TabController } from 'qv_common/widgets/TabController'
import type { QVOtcHomeTransPairs } from '../model/OtcMarkets'
import { QVOtcAdItem } from '../model/QVOtcAdItem'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { otcFilter } from './QVOtcHomeFilterItem'

/** What the user does with coins. */
export type Side = 'buy' | 'sell'

const Reply = record({
  userRegisterDays: or(whole, undefined),
  onlineAdList: or(listOf(QVOtcAdItem), []),
  fastAdList: or(listOf(QVOtcAdItem), undefined),
})

/** The offers that one filter lets through. */
class AdList extends PagedList<QVOtcAdItem> {
  /** The one that the exchange recommends. */
  recommended?: QVOtcAdItem = undefined
  /** For how long the user has been trading here. */
  registerDays?: number = undefined
}

/** The offers for one coin on one side. Another filter gets another list, so an answer for the old one harms nothing. */
export class OtcAds {
  onlyCertified = false

  constructor(
    readonly side: Side,
    readonly coin: string,
    private readonly pairs: readonly QVOtcHomeTransPairs[],
  ) {
    observed(this)
  }

  /** Nothing when the coin is not traded against the fiat. */
  get pair(): QVOtcHomeTransPairs | undefined {
    return this.pairs.find(({ exchangeType }) => exchangeType === otcFilter.currency?.showName)
  }

  get list(): AdList {
    const { pair, side } = this
    const type = side === 'buy' ? '2' : '1'
    const params = {
      marketName: pair?.marketName,
      type,
      numSort: '1',
      priceSort: type,
      limitRange: '',
      payWay: String(otcFilter.payWay ?? ''),
      authLevel: otcFilter.level,
      amount: otcFilter.amount,
      amountType: '2',
      isOnlyAuthBusiness: this.onlyCertified ? '1' : '',
    }
    const list: AdList = new AdList(async ({ pageIndex, pageSize }) => {
      if (!pair) return []
      const reply = await OTCNetworkUtils.ask('getOnlineAdList', { ...params, pageIndex, pageSize }, Reply)
      list.recommended = reply?.fastAdList?.[0] ?? list.recommended
      list.registerDays = reply?.userRegisterDays ?? list.registerDays
      return reply?.onlineAdList
    })
    return list
  }
}

/** The coins of one side, each with its offers. */
export class OtcSide {
  readonly tabs: TabController
  readonly coins: readonly OtcAds[]

  constructor(side: Side, pairs: readonly QVOtcHomeTransPairs[], wanted: string) {
    const coins = [...new Set(pairs.map(({ currencyType }) => currencyType))]
    this.coins = coins.map(
      (coin) =>
        new OtcAds(
          side,
          coin,
          pairs.filter(({ currencyType }) => currencyType === coin),
        ),
    )
    this.tabs = new TabController(Math.max(0, coins.indexOf(wanted.toUpperCase())))
  }
}
