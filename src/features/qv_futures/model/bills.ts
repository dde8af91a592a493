import { asTextOrEmpty, at, or, record, whole } from 'platform/read'

const bill = record({
  /** Empty for a record of the second contract. */
  id: asTextOrEmpty,
  type: asTextOrEmpty,
  unit: asTextOrEmpty,
  /** BTC_USDT, or nothing where it is no market's. */
  symbol: asTextOrEmpty,
  changeAmount: asTextOrEmpty,
  beforeAmount: asTextOrEmpty,
  /** "0" for what has gone. */
  isIn: asTextOrEmpty,
  /** Milliseconds. */
  createTime: asTextOrEmpty,
})
/** A change of a contract account's balance. */
export type FuturesBillModel = ReturnType<typeof bill>

const secondBill = record({
  ts: asTextOrEmpty,
  type: asTextOrEmpty,
  unit: at('currency', asTextOrEmpty),
  changeAmount: at('amount', asTextOrEmpty),
})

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
export const FuturesBillTypeModel = record({ code: whole, cnDesc: asTextOrEmpty, enDesc: asTextOrEmpty })

/** Margin that was added to a position or taken out. */
export const MarginHistoryModel = record({
  symbol: asTextOrEmpty,
  asset: asTextOrEmpty,
  amount: asTextOrEmpty,
  /** 1 added, 0 taken out. */
  type: or(whole, -1),
  isAuto: or(whole, -1),
  /** "LONG" or "做多" for a long position; shown as it is. */
  positionSide: asTextOrEmpty,
  createTime: asTextOrEmpty,
})
export type MarginHistoryModel = ReturnType<typeof MarginHistoryModel>
