import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { priceColour } from 'qv_trade_base/common/MarketPrices'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { rise } from 'qv_trade_base/model/QVTickerDataModel'
import type { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { tradeSpotMarket } from '../actions/tradePage'
import { localized } from '../assets/localized'
import { marketRow } from '../model/marketRow'

interface Props {
  currency?: string
  /** The account that trades. */
  type: TransactionCategory
}

async function pairsOf({ currency, type }: Props): Promise<readonly QVTransPairsModel[]> {
  if (currency !== 'DQ')
    return currency ? QVTransPairsModelEx.getTransPairsByCurrency(currency, { category: type }) : []
  const pair = await QVTransPairsModelEx.getTransPairs('USDT', 'DQ')
  return pair ? [pair] : []
}

export class QVMarketGridViewState extends PageState {
  marketList: readonly QVMarketPriceModel[] = []

  constructor(private readonly props: Props) {
    super()
  }

  override async initState(): Promise<void> {
    this.whileVisible(
      () => [this.marketList],
      (rows) => (rows.length ? spotPrices().follow({ symbols: rows.map(({ symbol }) => symbol) }) : undefined),
    )
    this.marketList = (await pairsOf(this.props)).map(marketRow)
  }
}

/** A coin's spot markets, each a way to trade it. Another coin has another view: it needs the coin as its `key`. */
export const QVMarketGridView = page(
  (props: Props) => new QVMarketGridViewState(props),
  ({ marketList }, { type }) =>
    marketList.length > 0 && (
      <section>
        <h2 className="px-15 pt-20 pb-12 font-medium text-18 text-white02">{localized('去交易')}</h2>
        <div className="grid grid-cols-2 gap-5">
          {marketList.map((market) => (
            <Cell key={market.symbol} market={market} type={type} />
          ))}
        </div>
      </section>
    ),
)

const Cell = observer(({ market, type }: { market: QVMarketPriceModel; type: TransactionCategory }) => {
  const { symbol, currencyName: currency, exchangeName: exchange } = market
  const price = spotPrices().of(symbol)
  const { colour, text } = rise(price.riseRate)
  const trade = () => void tradeSpotMarket({ currency, exchange, category: type, tradeType: 'buy' })
  return (
    <button
      type="button"
      disabled={symbol === 'tnxusdtdq'}
      className="flex aspect-[2.890625] flex-col justify-center gap-6 bg-dark03 pr-10 pl-15 text-left font-medium text-14 active:opacity-60"
      onClick={trade}
    >
      <span className="text-gray02">
        {currency} <span className="text-12">/{exchange}</span>
      </span>
      <span className="flex justify-between gap-2">
        <span className={priceColour(price)}>{price.last}</span>
        <span className={colour}>{text}</span>
      </span>
    </button>
  )
})
