import { asTextOrDashes, asTextOrEmpty, or, record, text, textOrEmpty, whole } from 'platform/read'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { filledPart } from './filledPart'

/** Whether an order can still be cancelled. "1" is a cancelled one, "2" a completed or triggered one. */
export const isOpen = (status: string): boolean => ['-1', '0', '3'].includes(status)

const fromJson = record({
  entrustId: asTextOrEmpty,
  /** BTC/USDT */
  market: asTextOrEmpty,
  unitPrice: textOrEmpty,
  numbers: textOrEmpty,
  completedNumber: or(text, '--'),
  completeTotalMoney: textOrEmpty,
  triggerPrice: textOrEmpty,
  avgPrice: (value) => textOrEmpty(value) || '--',
  /** As the exchange writes it: 2024-01-05 10:20:30. */
  time: textOrEmpty,
  /** Odd for a buy. */
  direction: or(whole, 1),
  status: asTextOrEmpty,
  /** The fee was paid in the exchange's own coin. */
  useQvFee: (value) => value === 1,
  fee: (value) => StringUtil.convertAsOrigin(asTextOrDashes(value)),
})

/** An order in the lists of open, plan and past orders. */
export type QVEntrustModel = ReturnType<typeof fromJson>
export const QVEntrustModel = {
  fromJson,
  currency: ({ market }: QVEntrustModel): string => market.split('/')[0] ?? '',
  exchange: ({ market }: QVEntrustModel): string => market.split('/').at(-1) ?? '',
  isBuy: ({ direction }: QVEntrustModel): boolean => direction % 2 !== 0,
  progress: ({ completedNumber, numbers }: QVEntrustModel): string => filledPart(completedNumber, numbers),
  canCancel: ({ status }: QVEntrustModel): boolean => isOpen(status),
  isTrigger: ({ status }: QVEntrustModel): boolean => status === '2',
  hasTrade: ({ status, completedNumber }: QVEntrustModel): boolean =>
    ['2', '3'].includes(status) && StringUtil.greaterThanDecStr(completedNumber, '0'),
  feeCurrency: (order: QVEntrustModel): string =>
    order.useQvFee
      ? 'QV'
      : QVEntrustModel.isBuy(order)
        ? QVEntrustModel.currency(order)
        : QVEntrustModel.exchange(order),
}
