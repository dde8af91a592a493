import { asText, at, or, record, whole } from 'platform/read'

const shown = or(asText, '')

const bill = record({
  /** Empty for a record of the second contract. */
  id: shown,
  type: shown,
  unit: shown,
  /** BTC_USDT, or nothing where it is no market's. */
  symbol: shown,
  changeAmount: shown,
  beforeAmount: shown,
  /** "0" for what has gone. */
  isIn: shown,
  /** Milliseconds. */
  createTime: shown,
})
/** A change of a contract account's balance. */
export type FuturesBillModel = ReturnType<typeof bill>

const secondBill = record({ ts: shown, type: shown, unit: at('currency', shown), changeAmount: at('amount', shown) })

export const FuturesBillModel = {
  fromJson(map: unknown): FuturesBillModel {
    if ((map as { ts?: unknown }).ts == null) return bill(map)
    const { ts, ...known } = secondBill(map)
    return { ...bill({}), ...known, createTime: ts && `${ts}000` }
  },
  /** The amount with its sign. One that has it already keeps it. */
  changeAmount1({ beforeAmount, isIn, changeAmount }: FuturesBillModel): string {
    if (/^[+-]/.test(changeAmount)) return changeAmount
    return (beforeAmount && isIn === '0' ? '-' : '+') + changeAmount
  },
}

/** What a kind of bill is called. */
export const FuturesBillTypeModel = record({ code: whole, cnDesc: shown, enDesc: shown })

/** Margin that was added to a position or taken out. */
export const MarginHistoryModel = record({
  symbol: shown,
  asset: shown,
  amount: shown,
  /** 1 added, 0 taken out. */
  type: or(whole, -1),
  isAuto: or(whole, -1),
  /** "LONG" or "做多" for a long position; shown as it is. */
  positionSide: shown,
  createTime: shown,
})
export type MarginHistoryModel = ReturnType<typeof MarginHistoryModel>
