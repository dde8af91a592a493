import { number, or, record, text } from 'platform/read'

const info = <T>(read: (value: unknown) => T) => or((value: unknown) => read(JSON.parse(text(value))), undefined)
const optionalText = or(text, '')

/** What the exchange sells for dollars that come by wire; without an id it sells nothing now. */
export const QVOtcC2cAdModel = or(
  record({
    id: or(number, undefined),
    price: or(number, undefined),
    minMoney: or(number, 0),
    maxMoney: or(number, 0),
    remainMoney: or(number, 0),
  }),
  undefined,
)
export type QVOtcC2cAdModel = NonNullable<ReturnType<typeof QVOtcC2cAdModel>>

export const QVOtcC2cOrderDetailModel = record({
  id: or(number, undefined),
  amount: or(number, undefined),
  money: or(number, undefined),
  orderTime: or(number, undefined),
  receiveUserInfo: info(record({ receiveName: optionalText, receiveAddr: optionalText, receiveAccount: optionalText })),
  receiveBankInfo: info(
    record({ receiveBankABA: optionalText, receiveBankSWFT: optionalText, receiveBankName: optionalText }),
  ),
  /** Must stand in the transfer. */
  remark: optionalText,
  /** 1 waits for the money, 3 done, anything else cancelled. */
  status: number,
})
export type QVOtcC2cOrderDetailModel = ReturnType<typeof QVOtcC2cOrderDetailModel>

export const wireStatus = ({ status }: QVOtcC2cOrderDetailModel) =>
  (
    ({
      1: { name: 'credit_card_recharge.processing', tips: 'processing_tips', look: 'text-red' },
      3: { name: 'credit_card_recharge.finished', tips: 'finished_tips', look: 'text-white01' },
    }) as const
  )[status] ??
  ({ name: 'credit_card_recharge.cancelled', tips: 'cancelled_not_transfer_tips', look: 'text-gray02' } as const)
