import { asTextOrDashes, type Read, record, recordsOf } from 'platform/read'
import { General } from 'qv_common/network/General'
import { PagedList } from 'qv_common/widgets/PagedList'
import { localized } from '../../assets/localized'
import { showStatusName } from '../../calls/pledge'

type Line = readonly [label: string, value: string]
type Name = Parameters<typeof localized>[0]

export interface PledgeRecord {
  main: readonly Line[]
  /** Shown when the record is opened. */
  more: readonly Line[]
}

const line = (name: Name, value: string): Line => [localized(name), value]
/** An amount, with its coin behind the label. */
const amount = (name: Name, coin: string, value: string): Line => [`${localized(name)}（${coin.toUpperCase()}）`, value]

const historyOf = <T>(method: string, read: Read<T[]>, show: (row: T) => PledgeRecord, showErrorToast = true) =>
  new PagedList(async ({ pageIndex, pageSize }) =>
    (await General.ask('pledge', method, { pageIndex, pageSize }, read, { showErrorToast }))?.map(show),
  )

const loan = record({
  orderNo: asTextOrDashes,
  status: asTextOrDashes,
  loanTime: asTextOrDashes,
  lastRepayTime: asTextOrDashes,
  borrowCoinName: asTextOrDashes,
  borrowNumber: asTextOrDashes,
  borrowDay: asTextOrDashes,
  hourRate: asTextOrDashes,
  pledgeCoinName: asTextOrDashes,
  pledgeNumber: asTextOrDashes,
})
const loans = record({ data: recordsOf(loan) })

const adjustment = record({
  orderNo: asTextOrDashes,
  adjustmentTime: asTextOrDashes,
  pledgeCoin: asTextOrDashes,
  borrowCoin: asTextOrDashes,
  type: asTextOrDashes,
  adjustedNumber: asTextOrDashes,
  beforePledgeRate: asTextOrDashes,
  afterPledgeRate: asTextOrDashes,
})

const repayment = record({
  orderNo: asTextOrDashes,
  borrowTime: asTextOrDashes,
  repayTime: asTextOrDashes,
  repayCoin: asTextOrDashes,
  repayNumber: asTextOrDashes,
  repayPrincipal: asTextOrDashes,
  repayInterest: asTextOrDashes,
  pledgeCoin: asTextOrDashes,
  pledgeDepositReleasedNumber: asTextOrDashes,
})

const sale = record({
  orderNo: asTextOrDashes,
  status: asTextOrDashes,
  forceRepayTime: asTextOrDashes,
  pledgeCoinName: asTextOrDashes,
  pledgeNumber: asTextOrDashes,
  borrowCoinName: asTextOrDashes,
  borrowNumber: asTextOrDashes,
  interest: asTextOrDashes,
  balance: asTextOrDashes,
  liabilities: asTextOrDashes,
})

/** What has happened to the user's loans against a pledge, by tabs. */
export const pledgeHistories = {
  借币历史: () =>
    historyOf(
      'loanHistory',
      (data) => loans(data).data,
      (row) => ({
        main: [
          line('借款时间', row.loanTime),
          amount('借款金额', row.borrowCoinName, row.borrowNumber),
          amount('质押金额', row.pledgeCoinName, row.pledgeNumber),
        ],
        more: [
          line('小时利率', row.hourRate),
          line('借款期限', `${row.borrowDay} ${localized('天')}`),
          line('到期时间', row.lastRepayTime),
          line('状态', showStatusName(row.status)),
          line('订单号', row.orderNo),
        ],
      }),
    ),
  质押率调整历史: () =>
    historyOf(
      'pledgeRateAdjustmentHistory',
      recordsOf(adjustment),
      (row) => ({
        main: [
          line('调整时间', row.adjustmentTime),
          line('质押币种', row.pledgeCoin.toUpperCase()),
          line('调整方向', localized(row.type === '1' ? '转入调低' : '转出调高')),
        ],
        more: [
          line('调整金额', row.adjustedNumber),
          line('调整前质押率', row.beforePledgeRate),
          line('调整后质押率', row.afterPledgeRate),
          line('借款币种', row.borrowCoin.toUpperCase()),
          line('订单号', row.orderNo),
        ],
      }),
      false,
    ),
  还款历史: () =>
    historyOf('repaymentHistory', recordsOf(repayment), (row) => ({
      main: [
        line('还款时间', row.repayTime),
        line('还款币种', row.repayCoin.toUpperCase()),
        line('还款总额', row.repayNumber),
      ],
      more: [
        line('本金还款', row.repayPrincipal),
        line('利息还款', row.repayInterest),
        line('币种质押', row.pledgeCoin.toUpperCase()),
        line('释放质押金数量', row.pledgeDepositReleasedNumber),
        line('借款时间', row.borrowTime),
        line('订单号', row.orderNo),
      ],
    })),
  平仓历史: () =>
    historyOf('forceRepayHistory', recordsOf(sale), (row) => ({
      main: [
        line('平仓时间', row.forceRepayTime),
        amount('质押金额', row.pledgeCoinName, row.pledgeNumber),
        amount('借款金额', row.borrowCoinName, row.borrowNumber),
      ],
      more: [
        line('应还利息', row.interest),
        amount('平仓剩余金额', row.borrowCoinName, row.balance),
        amount('剩余负债', row.borrowCoinName, row.liabilities),
        line('状态', showStatusName(row.status)),
        line('订单号', row.orderNo),
      ],
    })),
}
export type PledgeHistory = keyof typeof pledgeHistories
