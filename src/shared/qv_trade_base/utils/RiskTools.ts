const levels = {
  low: { name: '低风险', img: 'icon_risk_low.png', color: 'text-green' },
  medium: { name: '中风险', img: 'icon_risk_medium.png', color: 'text-yellow' },
  high: { name: '高风险', img: 'icon_risk_high.png', color: 'text-red' },
} as const

/** How endangered a margin account is, by the status that the exchange gives it: from "0", no danger, to "5". */
function dealWithStatus(status: string) {
  if (status === '2') return levels.medium
  return ['3', '4', '5'].includes(status) ? levels.high : levels.low
}

export const RiskTools = {
  dealWithStatus,
  /** The name of its picture in this package. */
  getImage: (status: string) => dealWithStatus(status).img,
  /** Money against debt in percent. Without a debt it can't be told: a very high one stands for that. */
  getRepayLeverShow: (rate: string) => (rate === '-' ? '999.00' : rate),
} as const
