import type { QVOtcC2cOrderDetailModel } from '../../calls/fiat'

const cancelled = { name: 'cancelled', title: 'cancelled_not_transfer', look: 'text-gray02' } as const
const statuses = {
  1: { name: 'processing', title: 'wire_transfer_processing', look: 'text-red' },
  2: cancelled,
  3: { name: 'finished', title: 'finished', look: 'text-white01' },
} as const

/** How an order stands. One that nobody knows counts as cancelled: nobody shall send money for it. */
export const wireStatus = ({ status }: Pick<QVOtcC2cOrderDetailModel, 'status'>) =>
  statuses[status as keyof typeof statuses] ?? { ...cancelled, title: undefined }
