import { observer } from 'mobx-react-lite'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { localized } from '../assets/localized'

interface Props<Name extends keyof QVMarketPriceModel> {
  row: Pick<QVMarketPriceModel, Name>
}

/** The two coins of a market. */
export const MarketName = observer(({ row }: Props<'currencyName' | 'exchangeName'>) => (
  <span className="min-w-0 truncate text-12 text-gray02">
    <b className="font-medium text-16 text-white02">{row.currencyName}</b>/{row.exchangeName}
  </span>
))

/** Says that a market is a contract, or how many times the own money a margin trade may be. */
export const MarketTag = observer(({ row }: Props<'marketTradeType' | 'leverMultiple'>) => {
  const { marketTradeType, leverMultiple } = row
  const text = marketTradeType === 'futures' ? localized('永续') : leverMultiple && `${leverMultiple}X`
  return text && <span className="shrink-0 rounded-2 bg-dark04 px-4 font-medium text-10 text-main">{text}</span>
})
