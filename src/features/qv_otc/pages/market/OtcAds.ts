import { observed } from 'platform/PageState'
import { withLoading } from 'qv_common/network/withLoading'
import { isSame } from 'qv_common/utils/isSame'
import { PagedList } from 'qv_common/widgets/PagedList'
import { TabController } from 'qv_common/widgets/TabController'
import { getOffers } from '../../calls/offers'
import type { QVOtcHomeTransPairs, Side } from '../../model/OtcMarkets'
import type { QVOtcAdItem } from '../../model/QVOtcAdItem'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { otcSession } from '../../stores/session'

/** The offers that one filter lets through. */
class AdList extends PagedList<QVOtcAdItem> {
  readonly more = observed(new More())
}

/** What comes along with offers. */
class More {
  /** The one that the exchange recommends. */
  recommended?: QVOtcAdItem = undefined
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
    return this.onlyCertified ? this.certified : this.all
  }
  /** Each is kept while the other is shown. */
  get all(): AdList {
    return this.listFor('')
  }
  get certified(): AdList {
    return this.listFor('1')
  }

  /** Shows certified merchants alone, or everybody. When that fails, the switch goes back to the offers that are here. */
  async showCertified(only: boolean): Promise<void> {
    this.onlyCertified = only
    const { list } = this
    if (!(await withLoading(true, list.onRefresh)) && list === this.list) this.onlyCertified = !only
  }

  private listFor(isOnlyAuthBusiness: '' | '1'): AdList {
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
      isOnlyAuthBusiness,
    }
    const list: AdList = new AdList(
      async ({ pageIndex, pageSize }) => {
        if (!pair) return []
        const session = otcSession()
        const reply = await getOffers({ ...params, pageIndex, pageSize })
        if (reply?.fastAdList) list.more.recommended = reply.fastAdList[0]
        session.registerDays = reply?.userRegisterDays ?? session.registerDays
        return reply?.onlineAdList
      },
      { idOf: ({ id }) => id || undefined, followsMoney: false },
    )
    return list
  }
}

/** The coins of one side, each with its offers. */
export class OtcSide {
  readonly tabs = new TabController()
  readonly coins: readonly OtcAds[]

  constructor(side: Side, pairs: readonly QVOtcHomeTransPairs[], coin: string) {
    const coins = [...new Set(pairs.map(({ currencyType }) => currencyType))]
    this.coins = coins.map((one) => {
      const own = pairs.filter(({ currencyType }) => currencyType === one)
      return new OtcAds(side, one, own)
    })
    this.show(coin)
  }

  /** A coin that is not traded here shows the first one. */
  show(wanted: string): void {
    this.tabs.select(
      Math.max(
        0,
        this.coins.findIndex(({ coin }) => isSame(coin, wanted)),
      ),
    )
  }
}
