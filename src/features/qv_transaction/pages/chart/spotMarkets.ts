import { observed } from 'platform/PageState'
import { listOf } from 'platform/read'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { QVWSDepthGeneralChannel, QVWSKLineChannel } from 'qv_common/websocket/channels'
import type { Feed } from 'qv_common/websocket/Live'
import { SpotWebSocketService as socket } from 'qv_common/websocket/SpotWebSocketService'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVSpotOptionalRequest } from 'qv_trade_base/common/QVSpotOptionalRequest'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { joinBars } from 'qv_trade_base/kline/joinBars'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { QVDepthModel } from 'qv_trade_base/model/QVDepthModel'
import { QVMarketChartModel } from 'qv_trade_base/model/QVMarketChartModel'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVTransPairsModelEx } from 'qv_trade_base/utils/database_api'
import { chooseMarket } from '../../actions/pickers'
import { tradeSpotMarket } from '../../actions/tradePage'
import {
  requestBigRecord,
  requestDepthData,
  requestFundDistribute,
  requestFundKLine,
  requestLastTradesData,
  requestMarketChart,
} from '../../calls/markets'
import { marketRow } from '../../model/marketRow'
import { QVKLineType } from '../../model/QVKLineType'
import { QVTransactionProvider } from '../../stores/QVTransactionProvider'

const barRows = listOf(QVMarketChartModel.fromWsJson)

/** What the list of markets says of one. At the first start of all the list may come later than the chart. */
async function pairOf(currency: string, exchange: string): Promise<{ pair?: QVTransPairsModel }> {
  const find = () => QVTransPairsModelEx.getTransPairs(currency, exchange)
  const known = observed({ pair: await QVTransactionProvider.shareInstance.find(find) })
  if (known.pair) return known
  const take = async (hasCome: unknown) => {
    if (!hasCome) return
    QVModuleService.removeObserverHandle('MarketListFetchComplete', take, 'qv_transaction')
    known.pair = await find()
  }
  QVModuleService.addObserverHandle('MarketListFetchComplete', take, 'qv_transaction')
  return known
}

/** A spot market for the chart page. */
export async function openSpotMarket(coin: string, payer: string): Promise<KLineSource> {
  const [currency, exchange] = [coin.toUpperCase(), payer.toUpperCase()]
  const known = await pairOf(currency, exchange)
  const bars = (seconds: number): Feed<readonly QVMarketChartModel[]> => ({
    ask: () => requestMarketChart(currency, exchange, seconds),
    pushed: {
      socket,
      channel: (answer) =>
        answer &&
        QVWSKLineChannel(
          currency,
          QVKLineType.serverCode(QVKLineType.ofSeconds(seconds)),
          exchange,
          answer[0] ? 1000 * answer[0].time : Date.now(),
        ),
      read: ({ D }, held = []) => joinBars(held, barRows(D)),
    },
  })
  return {
    family: 'spot',
    currency,
    exchange,
    prices: spotPrices(),
    symbol: spotSymbol(currency, exchange),
    get priceDecimal() {
      return known.pair?.exchangeBixDian ?? 8
    },
    get amountDecimal() {
      return known.pair?.numberBixDian ?? 8
    },
    get marketDepth() {
      return known.pair ? QVTransPairsModel.marketDepth(known.pair) : []
    },
    bars,
    book: (step = '', length) => ({
      ask: () => requestDepthData(currency, step, exchange, { length }),
      pushed: length
        ? undefined
        : {
            socket,
            channel: () => QVWSDepthGeneralChannel(currency, step, exchange),
            read: QVDepthModel.fromWSJson,
          },
    }),
    trades: { ask: async () => (await requestLastTradesData(currency, exchange))?.reverse() },
    funds: {
      distribution: { ask: () => requestFundDistribute(currency, exchange) },
      largeTrades: { ask: () => requestBigRecord(currency, exchange) },
      flow: { ask: () => requestFundKLine(currency, exchange) },
    },
    async choose() {
      const chosen = await chooseMarket('spot')
      return chosen && openSpotMarket(chosen.currencyName, chosen.exchangeName)
    },
    trade: (tradeType, category) => void tradeSpotMarket({ currency, exchange, category, tradeType }),
    favour: (isWanted) =>
      QVSpotOptionalRequest.doEditUserMarketOptional(`${currency}_${exchange}`, isWanted ? '1' : '2'),
    async compare(choose) {
      const pairs = await QVTransPairsModelEx.getTransPairsByCurrency(currency)
      const chosen = await choose(pairs.map(marketRow))
      return chosen && openSpotMarket(chosen.currencyName, chosen.exchangeName)
    },
  }
}
