import { reaction } from 'mobx'
import { type End, observed } from 'platform/PageState'
import { at, nonEmpty, record, text, whole } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Live } from 'qv_common/websocket/Live'
import type { MarketPrice } from 'qv_trade_base/common/MarketPrices'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { QVTickerDataModel } from 'qv_trade_base/model/QVTickerDataModel'
import { favourites } from 'qv_trade_base/utils/Favourites'

/** Under which values of a market are kept. A contract may have the coins of a spot market. */
export const cacheName = ({ family, area = '', currency, exchange }: KLineSource): string =>
  `${family === 'spot' ? '' : family}${area}${currency}${exchange}`

/** What the chart pages know of one market. */
export class KLineMarket {
  private readonly mark?: Live<string>
  /** Where the last price went when it last moved. */
  rising?: boolean = undefined
  /** The coin's chat room; "-1" for none. */
  hotChatId = '-1'
  /** The star that the user has just tapped, until the exchange has answered. */
  wantedFavourite?: boolean = undefined

  constructor(readonly source: KLineSource) {
    this.mark = source.markPrice && new Live(source.markPrice)
    observed(this)
  }

  get name(): string {
    return `${this.source.currency} / ${this.source.exchange}`
  }

  get price(): MarketPrice {
    return this.source.prices.of(this.source.symbol)
  }

  /** Of a contract. */
  get markPrice(): string | undefined {
    return this.mark?.value
  }

  get isFavourite(): boolean {
    const { currency, exchange, family } = this.source
    return this.wantedFavourite ?? favourites().has(currency, exchange, family === 'spot' ? 'spot' : 'futures')
  }

  get hasHotChat(): boolean {
    return this.hotChatId !== '' && this.hotChatId !== '-1'
  }

  /** Keeps its price current until the returned end is called. It begins with the price seen last. */
  follow(): End {
    const { prices, symbol } = this.source
    const key = `klineOrderTicketDataCache${cacheName(this.source)}`
    const kept = defaultQVCacheManager.read(key, storedTicker)
    if (kept) prices.begin([{ ...kept, symbol }])
    const ends = [
      prices.follow({ symbols: [symbol] }),
      this.mark?.follow(),
      reaction(
        () => this.price.last,
        (last, before) => {
          if (StringUtil.isNum(last) && StringUtil.isNum(before))
            this.rising = StringUtil.greaterThanDecStr(last, before)
        },
      ),
    ]
    return () => {
      for (const end of ends) end?.()
      const { last, lastDollar: dollar, before: _, ...figures } = this.price
      const date = String(prices.timeOf(symbol))
      if (StringUtil.isNum(last))
        defaultQVCacheManager.saveData(key, JSON.stringify(QVTickerDataModel.of({ ...figures, last, dollar, date })))
    }
  }
}

const storedTicker = record({
  last: nonEmpty,
  lastRmb: text,
  lastDollar: at('dollar', text),
  high: text,
  low: text,
  vol: text,
  riseRate: text,
  turnover: text,
  turnoverUsd: text,
  time: at('date', (date) => whole(Number(date))),
})
