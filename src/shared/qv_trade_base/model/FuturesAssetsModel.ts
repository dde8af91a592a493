import { asText, or, record } from 'platform/read'

const shown = or(asText, '')

const fromJson = record({
  id: shown,
  userId: shown,
  currencyName: shown,
  amount: shown,
  allowTransferOutAmount: shown,
  allowRepayLoanAmount: shown,
  accountBalance: shown,
  crossWalletBalance: or(asText, '0.00'),
  /** Free for new orders. */
  availableBalance: or(asText, '0.00'),
  amountCNY: shown,
  createTime: shown,
})

/** What a contract account holds of one coin. */
export type FuturesAssetsModel = ReturnType<typeof fromJson>
export const FuturesAssetsModel = {
  fromJson,
  /** Play money. */
  isDemo: ({ currencyName }: FuturesAssetsModel): boolean =>
    ['kusd', 'kbtc', 'keth'].includes(currencyName.toLowerCase()),
}
