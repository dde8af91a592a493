import { asText, asTextOrEmpty, or, record } from 'platform/read'

const fromJson = record({
  id: asTextOrEmpty,
  userId: asTextOrEmpty,
  currencyName: asTextOrEmpty,
  amount: asTextOrEmpty,
  allowTransferOutAmount: asTextOrEmpty,
  allowRepayLoanAmount: asTextOrEmpty,
  accountBalance: asTextOrEmpty,
  /** Free for new orders: with isolated margin, and with cross margin. */
  crossWalletBalance: or(asText, '0.00'),
  availableBalance: or(asText, '0.00'),
  amountCNY: asTextOrEmpty,
  createTime: asTextOrEmpty,
})

/** What a contract account holds of one coin. */
export type FuturesAssetsModel = ReturnType<typeof fromJson>
export const FuturesAssetsModel = {
  fromJson,
  /** Play money. */
  isDemo: ({ currencyName }: Pick<FuturesAssetsModel, 'currencyName'>): boolean =>
    ['kusd', 'kbtc', 'keth'].includes(currencyName.toLowerCase()),
}
