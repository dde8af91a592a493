/** The name of a spot market in the exchange's prices: tnxbtcusdt. */
export const spotSymbol = (currency: string, exchange: string): string => `tnx${currency}${exchange}`.toLowerCase()
