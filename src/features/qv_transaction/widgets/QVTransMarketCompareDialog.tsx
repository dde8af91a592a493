import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonCard } from 'qv_common/widgets/CommonCard'
import { type MarketPrices, priceColour } from 'qv_trade_base/common/MarketPrices'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { rise } from 'qv_trade_base/model/QVTickerDataModel'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { images } from '../assets/images'
import { localized } from '../assets/localized'

interface Props {
  marketList: readonly QVMarketPriceModel[]
  prices: MarketPrices
  onChoice: (market: QVMarketPriceModel) => void
}

class QVTransMarketCompareDialogState extends PageState {
  constructor(private readonly props: Props) {
    super()
  }

  override initState(): void {
    const { prices, marketList } = this.props
    this.whileVisible(
      () => [],
      () => prices.follow({ symbols: marketList.map(({ symbol }) => symbol) }),
    )
  }
}

const Dialog = page(
  (props: Props) => new QVTransMarketCompareDialogState(props),
  (_, { marketList, ...row }) => (
    <CommonCard title={localized('市场对比')} className="gap-8 px-16 pb-16">
      {marketList.map((market) => (
        <Row key={market.symbol} market={market} {...row} />
      ))}
    </CommonCard>
  ),
)

interface RowProps extends Omit<Props, 'marketList'> {
  market: QVMarketPriceModel
}

const arrows = { 'text-up': images['icon_kline_up.png'], 'text-down': images['icon_kline_down.png'] }

const Row = observer(({ market, prices, onChoice }: RowProps) => {
  const price = prices.of(market.symbol)
  const change = rise(price.riseRate)
  const colour = priceColour(price, change.colour)
  const Arrow = arrows[colour as keyof typeof arrows]
  const [sign, value] =
    QVTransactionConfig.shareInstance.legalType === 'cny' ? ['￥', price.lastRmb] : ['$', price.lastDollar]
  return (
    <button
      type="button"
      className="min-h-72 shrink-0 rounded-4 bg-dark03 px-15 text-left text-14 active:opacity-60"
      onClick={() => onChoice(market)}
    >
      <span className="mb-6 block font-medium text-16 text-white01">
        {market.currencyName} / {market.exchangeName}
      </span>
      <span className="flex items-center">
        <span className={colour}>{StringUtil.withDecimal(price.last, Number(market.priceDecimal)) || '--'}</span>
        {Arrow ? <Arrow className={`size-16 ${colour}`} /> : <span className="w-16" />}
        <span className="text-gray02">
          {sign}
          {StringUtil.withDecimal(value, 3) || '--'}
        </span>
        <span className={`ml-auto ${change.colour}`}>{change.text}</span>
      </span>
    </button>
  )
})

export const QVTransMarketCompareDialog = {
  /** One coin's markets side by side, with live prices. It ends with the market chosen, or with nothing. */
  show: (marketList: readonly QVMarketPriceModel[], prices = spotPrices()) =>
    showQVEDialog<QVMarketPriceModel>('QVTransMarketCompareDialog', (close) => (
      <Dialog marketList={marketList} prices={prices} onChoice={close} />
    )),
}
