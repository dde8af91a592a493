import { number, or, record, text, textOrEmpty } from 'platform/read'

const info = <T>(read: (value: unknown) => T) => or((value: unknown) => read(JSON.parse(text(value))), undefined)

/** What the exchange sells for dollars that come by wire; without an id it sells nothing now. */
export const QVOtcC2cAdModel = record({
  id: or(number, undefined),
  price: or(number, undefined),
  minMoney: or(number, undefined),
  maxMoney: or(number, 0),
  remainMoney: or(number, 0),
})
export type QVOtcC2cAdModel = ReturnType<typeof QVOtcC2cAdModel>

export const QVOtcC2cOrderDetailModel = record({
  id: or(number, undefined),
  amount: or(number, undefined),
  money: or(number, undefined),
  orderTime: or(number, undefined),
  receiveUserInfo: info(record({ receiveName: textOrEmpty, receiveAddr: textOrEmpty, receiveAccount: textOrEmpty })),
  receiveBankInfo: info(
    record({ receiveBankABA: textOrEmpty, receiveBankSWFT: textOrEmpty, receiveBankName: textOrEmpty }),
  ),
  /** Must stand in the transfer. */
  remark: textOrEmpty,
  /** 1 waits for the money, 2 cancelled, 3 done. */
  status: number,
})
export type QVOtcC2cOrderDetailModel = ReturnType<typeof QVOtcC2cOrderDetailModel>

const cancelled = { name: 'cancelled', title: 'cancelled_not_transfer', look: 'text-gray02' } as const
const statuses = {
  1: { name: 'processing', title: 'wire_transfer_processing', look: 'text-red' },
  2: cancelled,
  3: { name: 'finished', title: 'finished', look: 'text-white01' },
} as const

/** How an order stands. One that nobody knows counts as cancelled: nobody shall send money for it. */
export const wireStatus = ({ status }: Pick<QVOtcC2cOrderDetailModel, 'status'>) =>
  statuses[status as keyof typeof statuses] ?? { ...cancelled, title: undefined }
