import { asText, asTextOrEmpty, or, record } from 'platform/read'

const asset = record({
  id: asTextOrEmpty,
  userId: asTextOrEmpty,
  currencyName: asTextOrEmpty,
  amount: asTextOrEmpty,
  allowTransferOutAmount: asTextOrEmpty,
  allowRepayLoanAmount: asTextOrEmpty,
  accountBalance: asTextOrEmpty,
  /** Free for new orders: with isolated margin, and with cross margin. */
  crossWalletBalance: or(asText, undefined),
  availableBalance: or(asText, undefined),
  amountCNY: asTextOrEmpty,
  createTime: asTextOrEmpty,
})

/** Only where it is not told what is free, all of it is. */
function fromJson(map: unknown) {
  const { crossWalletBalance, availableBalance, ...rest } = asset(map)
  const all = rest.amount || '0.00'
  return { ...rest, crossWalletBalance: crossWalletBalance ?? all, availableBalance: availableBalance ?? all }
}

/** What a contract account holds of one coin. */
export type FuturesAssetsModel = ReturnType<typeof fromJson>
export const FuturesAssetsModel = {
  fromJson,
  /** Play money. */
  isDemo: ({ currencyName }: Pick<FuturesAssetsModel, 'currencyName'>): boolean =>
    ['kusd', 'kbtc', 'keth'].includes(currencyName.toLowerCase()),
}
