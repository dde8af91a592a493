import {
  asText,
  asTextOrDashes,
  asTextOrEmpty,
  number,
  or,
  record,
  recordsOf,
  textOrEmpty,
  whole,
  wholeId,
} from 'platform/read'
import { General } from 'qv_common/network/General'
import { StringUtil } from 'qv_common/utils/StringUtil'
import type { PageParams } from 'qv_common/widgets/PagedList'
import { localized } from '../assets/localized'

export type ToUpWithdrawalType = 'toUp' | 'withdrawal'
export const toUpWithdrawalText = (type: ToUpWithdrawalType): string => localized(type === 'toUp' ? '充值' : '提现')

type Look = 'good' | 'bad' | 'waiting' | 'underWay' | 'over'

/** A deposit or a withdrawal, as lists and details show it. */
export interface MoneyRecord {
  type: ToUpWithdrawalType
  coin: string
  id: string
  time: number
  amount: string
  status: string
  look: Look
  address: string
  /** Between users of the exchange; then it has a number in place of a transaction. */
  isInner: boolean
  hash: string
  link: string
  confirmations?: number
  fee?: string
  canCancel?: boolean
}

const recharge = record({
  id: wholeId,
  toAddress: textOrEmpty,
  isInnerTransfer: number,
  confirmTimes: number,
  amount: number,
  sendimeTimestamp: whole,
  addHash: textOrEmpty,
  status: number,
  linkKey: textOrEmpty,
})
const rechargeStates: readonly [text: Parameters<typeof localized>[0], look: Look][] = [
  ['等待确认', 'good'],
  ['失败', 'bad'],
  ['成功', 'good'],
  ['已取消', 'over'],
]

const withdrawal = record({
  id: asTextOrDashes,
  toAddress: asTextOrDashes,
  doubleAmount: asTextOrDashes,
  feesStr: asTextOrDashes,
  addHash: asTextOrDashes,
  merchantOrderNo: asTextOrDashes,
  linkKey: asTextOrDashes,
})
const withdrawalState = record({
  submitTimestamp: whole,
  isInnerTransfer: or(asText, '0'),
  resultStatus: asTextOrEmpty,
})
const withdrawalStates: Record<string, [text: Parameters<typeof localized>[0], look: Look]> = {
  1: ['初审通过', 'underWay'],
  2: ['审核不通过', 'bad'],
  3: ['提现中', 'underWay'],
  4: ['待审核', 'waiting'],
  5: ['失败', 'bad'],
  6: ['成功', 'good'],
  7: ['已取消', 'over'],
}

const reads = {
  toUp:
    (coin: string) =>
    (row: unknown): MoneyRecord => {
      const { id, toAddress, isInnerTransfer, confirmTimes, amount, ...rest } = recharge(row)
      const [state, look] = rechargeStates[rest.status] ?? [undefined, 'good']
      return {
        type: 'toUp',
        coin,
        id: String(id),
        time: rest.sendimeTimestamp,
        amount: StringUtil.convertAsOrigin(String(amount)),
        look,
        status: state ? localized(state) : '',
        address: toAddress,
        isInner: isInnerTransfer === 1,
        hash: rest.addHash,
        link: rest.linkKey,
        confirmations: confirmTimes,
      }
    },
  withdrawal:
    (coin: string) =>
    (row: unknown): MoneyRecord => {
      const { id, toAddress, doubleAmount, feesStr, addHash, merchantOrderNo, linkKey } = withdrawal(row)
      const { submitTimestamp, isInnerTransfer, resultStatus } = withdrawalState(row)
      const [state, look] = withdrawalStates[resultStatus] ?? [undefined, 'over']
      const isInner = isInnerTransfer === '1'
      return {
        type: 'withdrawal',
        coin,
        id,
        time: submitTimestamp,
        amount: doubleAmount,
        look,
        address: toAddress,
        isInner,
        status: state ? localized(state) : resultStatus === '8' ? '-' : '',
        fee: feesStr,
        hash: isInner ? merchantOrderNo : addHash,
        link: linkKey,
        canCancel: resultStatus === '4',
      }
    },
}

/** A page of a coin's deposits or withdrawals. */
export async function requestMoneyRecords(type: ToUpWithdrawalType, coin: string, { pageIndex, pageSize }: PageParams) {
  const params = { pageIndex, pageSize, status: '-1', currencyType: coin }
  const rows = recordsOf(reads[type](coin))
  return type === 'toUp'
    ? (await General.ask('vip', 'searchRecharge', params, record({ rechargeDetails: rows })))?.rechargeDetails
    : (await General.ask('vip', 'searchWithdraw', params, record({ withdrawDetails: rows })))?.withdrawDetails
}
