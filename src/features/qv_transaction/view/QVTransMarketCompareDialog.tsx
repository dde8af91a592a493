import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { type QVTickerDataModel, rise } from 'qv_trade_base/model/QVTickerDataModel'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { localized } from '../common/localized'
import { requestTickerData } from '../common/RemoteService'

type RequestTickers = (symbols: readonly string[]) => Promise<readonly QVTickerDataModel[] | undefined>

interface Props {
  marketList: readonly QVMarketPriceModel[]
  requestTickers: RequestTickers
  onChoice: (market: QVMarketPriceModel) => void
}

class QVTransMarketCompareDialogState extends PageState {
  tickers: ReadonlyMap<string, QVTickerDataModel> = new Map()

  constructor(
    private readonly symbols: readonly string[],
    private readonly requestTickers: RequestTickers,
  ) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => every(3000, () => this.reload()),
    )
  }

  private async reload(): Promise<void> {
    const tickers = await this.requestTickers(this.symbols)
    if (tickers) this.tickers = new Map([...this.tickers, ...tickers.map((one) => [one.symbol, one] as const)])
  }
}

const Dialog = page(
  ({ marketList, requestTickers }: Props) =>
    new QVTransMarketCompareDialogState(
      marketList.map(({ symbol }) => symbol),
      requestTickers,
    ),
  (page, { marketList, onChoice }) => (
    <section className="w-300 rounded-10 bg-dark02 pt-20 pb-16 text-white02">
      <h2 className="px-15 pb-15 text-center font-medium text-20 text-white01">{localized('市场对比')}</h2>
      <div className="flex max-h-350 flex-col gap-8 overflow-y-auto overscroll-contain px-15">
        {marketList.map((market) => (
          <Row key={market.symbol} market={market} ticker={page.tickers.get(market.symbol)} onChoice={onChoice} />
        ))}
      </div>
    </section>
  ),
)

interface RowProps extends Pick<Props, 'onChoice'> {
  market: QVMarketPriceModel
  ticker?: QVTickerDataModel
}

const Row = observer(({ market, ticker, onChoice }: RowProps) => {
  const { colour, text } = rise(ticker?.riseRate)
  const [sign, value] =
    QVTransactionConfig.shareInstance.legalType === 'cny' ? ['￥', ticker?.lastRmb] : ['$', ticker?.dollar]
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
        <span className={colour}>
          {StringUtil.withDecimal(ticker?.last ?? '', Number(market.priceDecimal)) || '--'}
        </span>
        <span className="text-gray02">
          {sign}
          {StringUtil.withDecimal(value ?? '', 3) || '--'}
        </span>
        <span className={`ml-auto ${colour}`}>{ticker ? text : '--%'}</span>
      </span>
    </button>
  )
})

export const QVTransMarketCompareDialog = {
  /** One coin's markets side by side, with live prices. It ends with the market chosen, or with nothing. */
  show: (
    marketList: readonly QVMarketPriceModel[],
    requestTickers: RequestTickers = (symbols) => requestTickerData({ symbols }),
  ) =>
    showQVEDialog<QVMarketPriceModel>('QVTransMarketCompareDialog', (close) => (
      <Dialog marketList={marketList} requestTickers={requestTickers} onChoice={close} />
    )),
}
