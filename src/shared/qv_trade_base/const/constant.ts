import { tradeLocalized } from '../common/tradeLocalized'

const labels = { spot: '现货', lever: '逐仓杠杆', crossLever: '全仓杠杆', futures: '合约' } as const

/** The kind of account that a screen trades with: `lever` is isolated margin, `crossLever` cross margin. */
export type TransactionCategory = keyof typeof labels

export const transactionCategoryText = (category: TransactionCategory): string => tradeLocalized(labels[category])
