import { asTextOrDashes, at, listOf, or, type Read, record, recordsOf, text, whole } from 'platform/read'
import { DiffGeneral } from 'qv_common/network/DiffGeneral'
import { DiffNetworkTool } from 'qv_common/network/DiffNetworkTool'
import { soon } from 'qv_network/QVNetwork'
import { FuturesDepthModel } from 'qv_trade_base/model/FuturesDepthModel'
import { FuturesTickerModel } from 'qv_trade_base/model/FuturesTickerModel'
import { barRow, tradeRow } from '../model/marketRows'

const { contractHostDomain, marketHostDomain } = DiffNetworkTool
const ask = <T>(method: string, read: Read<T>, params = {}) =>
  DiffGeneral.ask(marketHostDomain(), method, read, { ...soon, params })

const symbolKind = record({ kindName: at('kind_name', text), symbols: listOf(text) })
/** Some markets under a common title. */
export type DiffSymbolKind = ReturnType<typeof symbolKind>

const symbolInfo = record({
  priceDecimal: at('price_precision', whole),
  amountDecimal: at('amount_precision', whole),
  markPrice: at('mark_price', asTextOrDashes),
  maxLeverage: at('max_level', or(whole, 100)),
})

export type DiffSymbolInfo = ReturnType<typeof symbolInfo>

const asking = new Map<string, Promise<DiffSymbolInfo | undefined>>()

/** What anyone may ask about the markets of the second contract. What fails gives nothing. */
export const DiffMarketRemoteService = {
  symbols: () => ask('symbols', listOf(text), { kind: 'change' }),
  symbolsType: () => DiffGeneral.ask(contractHostDomain(), 'symbols', listOf(symbolKind), { type: 'POST' }),
  /** Who asks for the same market at the same time shares the answer. */
  symbolInfo(symbol: string, limit?: typeof soon): Promise<DiffSymbolInfo | undefined> {
    const asked =
      asking.get(symbol) ??
      DiffGeneral.ask(contractHostDomain(), `info/${symbol}`, symbolInfo, limit).finally(() => asking.delete(symbol))
    asking.set(symbol, asked)
    return asked
  },
  /** A market's last 24 hours. */
  exchanges: async (symbol: string) =>
    (
      await ask(
        'exchanges',
        listOf(record({ figures: at(symbol, (row) => FuturesTickerModel.fromJson(symbol, row)) })),
        {
          symbol,
        },
      )
    )?.[0]?.figures,
  depths: (symbol: string) => ask(`depths/${symbol}/20`, FuturesDepthModel.fromJson),
  /** The oldest first; each stands in a list of its own. */
  trades: async (symbol: string) => (await ask(`trades/${symbol}/20`, recordsOf(listOf(tradeRow))))?.flat(),
  /** The oldest first. */
  klines: (code: string, symbol: string) => ask(`klines/${symbol}/${code}`, recordsOf(barRow)),
}
