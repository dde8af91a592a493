import type { TransactionCategory } from 'qv_trade_base/const/constant'

/** How the exchange calls the accounts. */
export const accountCodes: Record<TransactionCategory, string> = {
  spot: '0',
  lever: '1',
  crossLever: '2',
  futures: '3',
}

/** The account of a code that a link or another module gives; spot for any other. */
export const categoryOf = (code?: string): TransactionCategory =>
  (Object.keys(accountCodes) as TransactionCategory[]).find((category) => accountCodes[category] === code) ?? 'spot'
