/** The two coins of BTC_USDT or BTC-USDT; both empty for another form. */
export function marketCoins(marketName: string): { currencyName: string; exchangeName: string } {
  const [currencyName = '', exchangeName] = marketName.split(marketName.includes('_') ? '_' : '-')
  return exchangeName === undefined ? { currencyName: '', exchangeName: '' } : { currencyName, exchangeName }
}

/** The other way round: BTC_USDT. */
export const marketNameOf = (currency: string, exchange: string): string => `${currency}_${exchange}`.toUpperCase()

/** BTC_USDT, also where it comes as BTC-USDT. */
export function plainMarketName(marketName: string): string {
  const { currencyName, exchangeName } = marketCoins(marketName)
  return marketNameOf(currencyName, exchangeName)
}
