export interface Chain {
  name: 'ERC20' | 'TRC20' | string
  isEth: boolean
  fee: string
}

export interface Coin {
  code: string
  /** Decimals of its amounts. */
  digits: number
  names: { zh: string; en: string; hk: string }
  chains: Chain[]
  /** Open for deposits and withdrawals. */
  isOpen: boolean
  /** What a withdrawal costs and the least that may be withdrawn, where the coin has no chains. */
  fee: string
  minimum: string
  /** Deposits may go to the futures account. */
  toFutures: boolean
  /** An audit token of another coin. */
  auditOf?: string
  /** People have one account for all, told apart by a memo. */
  hasMemo?: boolean
}

/** What one DQ, or one CNY, is worth in USDT. USDT itself is worth a dollar. */
export const dqInUsdt = 0.125
