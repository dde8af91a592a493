const high = 'icon_risk_high.png'

/** How endangered a margin account is, by the status that the exchange gives it. */
export const RiskTools = {
  /** The name of its picture in this package. */
  getImage: (status: string) =>
    status === '2' ? 'icon_risk_medium.png' : ['3', '4', '5'].includes(status) ? high : 'icon_risk_low.png',
} as const
