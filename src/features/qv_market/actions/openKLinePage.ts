import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import type { QVTransaction } from 'qv_transaction/QVTransaction'

type Market = Pick<QVMarketPriceModel, 'currencyName' | 'exchangeName' | 'marketTradeType'>

/** The chart page belongs to spot trading; contracts bring what it needs to know of them. */
export function openKLinePage({ currencyName: currency, exchangeName: exchange, marketTradeType }: Market): void {
  const presenterInterface =
    marketTradeType === 'futures'
      ? QVModuleService.use<QvFutures>('qv_futures')?.getKLineDataPresenterInterface()
      : undefined
  void QVModuleService.pages<QVTransaction>('qv_transaction')?.KLinePage({ currency, exchange, presenterInterface })
}
