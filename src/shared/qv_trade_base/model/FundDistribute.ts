import { number, or, record } from 'platform/read'
import { NumUtil } from 'qv_common/utils/NumUtil'

const volume = or(number, 0)
const fromJson = record({
  buyVolume: volume,
  sellVolume: volume,
  smallTransBuyVolume: volume,
  smallTransSellVolume: volume,
  middleTransBuyVolume: volume,
  middleTransSellVolume: volume,
  largeTransBuyVolume: volume,
  largeTransSellVolume: volume,
})

/** How much was bought and sold of a market, in small, middle and large trades. */
export type FundDistribute = ReturnType<typeof fromJson>
export const FundDistribute = {
  fromJson,
  /** What came in less what went out, and each kind's share of all, as fractions of 1. */
  figures(fund: FundDistribute) {
    const total = NumUtil.add(fund.buyVolume, fund.sellVolume)
    const share = (part: number) => (total > 0 ? NumUtil.divide(part, total) : 0)
    return {
      totalInflow: total,
      smallInflow: NumUtil.subtract(fund.smallTransBuyVolume, fund.smallTransSellVolume),
      middleInflow: NumUtil.subtract(fund.middleTransBuyVolume, fund.middleTransSellVolume),
      largeInflow: NumUtil.subtract(fund.largeTransBuyVolume, fund.largeTransSellVolume),
      smallBuyPercent: share(fund.smallTransBuyVolume),
      middleBuyPercent: share(fund.middleTransBuyVolume),
      largeBuyPercent: share(fund.largeTransBuyVolume),
      smallSellPercent: share(fund.smallTransSellVolume),
      middleSellPercent: share(fund.middleTransSellVolume),
      largeSellPercent: share(fund.largeTransSellVolume),
    }
  },
}
