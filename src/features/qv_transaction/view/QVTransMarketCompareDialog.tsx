import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonCard } from 'qv_common/widgets/CommonCard'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { rise } from 'qv_trade_base/model/QVTickerDataModel'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { localized } from '../common/localized'

interface Props {
  marketList: readonly QVMarketPriceModel[]
  onChoice: (market: QVMarketPriceModel) => void
}

class QVTransMarketCompareDialogState extends PageState {
  constructor(private readonly symbols: readonly string[]) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => spotPrices().follow({ symbols: this.symbols }),
    )
  }
}

const Dialog = page(
  ({ marketList }: Props) => new QVTransMarketCompareDialogState(marketList.map(({ symbol }) => symbol)),
  (_, { marketList, onChoice }) => (
    <CommonCard title={localized('市场对比')} className="gap-8 px-16 pb-16">
      {marketList.map((market) => (
        <Row key={market.symbol} market={market} onChoice={onChoice} />
      ))}
    </CommonCard>
  ),
)

interface RowProps extends Pick<Props, 'onChoice'> {
  market: QVMarketPriceModel
}

const Row = observer(({ market, onChoice }: RowProps) => {
  const { last, lastRmb, lastDollar, riseRate } = spotPrices().of(market.symbol)
  const { colour, text } = rise(riseRate)
  const [sign, value] = QVTransactionConfig.shareInstance.legalType === 'cny' ? ['￥', lastRmb] : ['$', lastDollar]
  return (
    <button
      type="button"
      className="min-h-72 shrink-0 rounded-4 bg-dark03 px-15 text-left text-14 active:opacity-60"
      onClick={() => onChoice(market)}
    >
      <span className="mb-6 block font-medium text-16 text-white01">
        {market.currencyName} / {market.exchangeName}
      </span>
      <span className="flex gap-8">
        <span className={colour}>{StringUtil.withDecimal(last, Number(market.priceDecimal)) || '--'}</span>
        <span className="text-gray02">
          {sign}
          {StringUtil.withDecimal(value, 3) || '--'}
        </span>
        <span className={`ml-auto ${colour}`}>{text === '--' ? '--%' : text}</span>
      </span>
    </button>
  )
})

export const QVTransMarketCompareDialog = {
  /** One coin's markets side by side, with live prices. It ends with the market chosen, or with nothing. */
  show: (marketList: readonly QVMarketPriceModel[]) =>
    showQVEDialog<QVMarketPriceModel>('QVTransMarketCompareDialog', (close) => (
      <Dialog marketList={marketList} onChoice={close} />
    )),
}
