import { asText, asTextOrDashes, or, record, recordsOf } from 'platform/read'
import { type CoinChoice, lastDayOf } from 'qv_common/dialog/OrderFilterModel'
import { General } from 'qv_common/network/General'
import { type SheetFilter, SheetFilteredList } from 'qv_common/widgets/FilteredList'
import { CommonFinanceBillRecordsBase, type PageParams } from 'qv_common/widgets/PagedList'
import { chooseSpotCoin } from '../../actions/pickers'
import { localized } from '../../assets/localized'
import { filterDays } from './filterDays'

const bill = record({
  id: or(asText, undefined),
  typeDesc: asTextOrDashes,
  showDate: asTextOrDashes,
  changeAmount: asTextOrDashes,
  balance: asTextOrDashes,
})
export type FinanceRecordsModel = ReturnType<typeof bill>

/** Each tab: its title and the types to choose from; the first one is that of all its records. */
const tabs = {
  toUpWithdrawal: ['充提', { rw: '全部', rw_r: '充值', rw_w: '提现' }],
  fiatCoin: [
    '法币',
    { otc: '全部', otc_buy: 'OTC买入', otc_sell: 'OTC卖出', otc_wireBuy: '美元电汇买入', otc_wireSell: '美元电汇卖出' },
  ],
  activity: ['活动', { df: '全部' }],
  transaction: ['交易', { ex: '全部', ex_buy: '买入', ex_sell: '卖出', ex_fee: '手续费' }],
  exchange: ['兑换', { fx: '全部', fx_in: '买入', fx_out: '卖出' }],
  transfer: ['划转', { tf: '全部', tf_in: '划入', tf_out: '划出' }],
  /** Conversions of audit tokens have no types to choose from. */
  audit: ['闪兑', {}],
} as const
export type BillTab = keyof typeof tabs
export const financeBills = ['toUpWithdrawal', 'fiatCoin', 'activity'] as const
export const spotBills = ['transaction', 'exchange', 'transfer', 'audit'] as const
export type SpotRecordsType = (typeof spotBills)[number]

export const billText = (tab: BillTab): string => localized(tabs[tab][0])

const auditBill = '700004'

function getPage(tab: BillTab, page: PageParams, { dayDuring, orderType, cShowName, ...filter }: SheetFilter) {
  const [all] = Object.keys(tabs[tab][1])
  const isOlder = dayDuring?.dataType === 1
  const params = {
    ...page,
    operType: all && String(orderType?.type ?? all),
    billType: all ? undefined : auditBill,
    currency: cShowName || undefined,
    startDate: isOlder ? `${filter.startTime} 00:00:00` : undefined,
    endTime: isOlder ? `${lastDayOf(filter)} 23:59:59` : undefined,
  }
  return General.ask('assets', 'getBill', params, recordsOf(bill))
}

async function selectCoin(): Promise<CoinChoice | undefined> {
  const coin = await chooseSpotCoin(undefined, { hasAll: true })
  return coin === undefined ? undefined : { cShowName: coin }
}

/** The records of one tab, under a filter of its own. */
export const billsOf = (tab: BillTab) =>
  new SheetFilteredList<FinanceRecordsModel>(
    (filter) => new CommonFinanceBillRecordsBase((page) => getPage(tab, page, filter), { idOf: ({ id }) => id }),
    () => ({
      orderFilterDayTypeList: filterDays(),
      orderSearchTypeList: Object.entries(tabs[tab][1]).map(([type, name]) => ({ type, name: localized(name) })),
      selectCoinCallBackFn: selectCoin,
    }),
  )

/** Audit tokens go by the name of their coin: "-5 BTCK" is 5 BTC under audit. */
export const auditText = (text: string): string =>
  /k$/i.test(text) ? `${text.slice(0, -1)} ${localized('待审计')}` : text
