import { asTextOrDashes, asTextOrEmpty, at, record, recordsOf, whole } from 'platform/read'
import { General } from 'qv_common/network/General'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { type SheetFilter, SheetFilteredList } from 'qv_common/widgets/FilteredList'
import { CommonFinanceBillRecordsBase, type PageParams } from 'qv_common/widgets/PagedList'
import { localized } from '../../assets/localized'
import { filterDays } from './filterDays'

const crossBill = record({
  title: at('typeName', asTextOrDashes),
  time: at('createTime', (time) => QVDateUtils.formatTimestamp(whole(time))),
  change: at('changed', asTextOrDashes),
  coin: at('coinName', asTextOrEmpty),
  balance: asTextOrDashes,
})
const isolatedBill = record({
  title: at('billTypeValue', asTextOrDashes),
  time: at('showDate', asTextOrDashes),
  change: at('changeCoin', asTextOrDashes),
  coin: at('coinName', asTextOrEmpty),
  balance: at('coinBalance', asTextOrDashes),
})
export type LeverBill = ReturnType<typeof crossBill>
const crossBills = record({ list: at('billList', recordsOf(crossBill)) })
const isolatedBills = record({ list: at('leverBill', recordsOf(isolatedBill)) })

/** What each tab asks for, and the types that its filter offers beside all of them, by their codes. */
const tabs = {
  transaction: {
    title: '交易',
    params: { operType: '1' },
    types: { 3: '买入', 5: '卖出', 6: '买入手续费', 8: '卖出手续费' },
  },
  borrow: { title: '借款', params: { billType: '9' }, types: {} },
  repay: { title: '还款', params: { billType: '10' }, types: {} },
  transfer: { title: '划转', params: { operType: '2' }, types: { 1: '转入', 2: '转出' } },
} as const
export type LeverRecordsType = keyof typeof tabs
export const leverRecordsTypes = Object.keys(tabs) as LeverRecordsType[]
export const leverRecordsText = (type: LeverRecordsType): string => localized(tabs[type].title)

const all = ''
const seconds = (time = 0) => String(Math.floor(time / 1000))

async function getPage(isIsolated: boolean, type: LeverRecordsType, page: PageParams, filter: SheetFilter) {
  const { dayDuring, orderType, startTimeStamp, endTimeStamp, cShowName = '', fShowName = '' } = filter
  const params = {
    ...page,
    // The code of a type belongs to one tab only, so it stands alone.
    ...(orderType && orderType.type !== all ? { billType: String(orderType.type) } : tabs[type].params),
    ...(dayDuring?.dataType === 1 && { startTime: seconds(startTimeStamp), endTime: seconds(endTimeStamp) }),
  }
  if (!isIsolated)
    return (await General.ask('cross', 'billV2', { ...params, coin: cShowName || undefined }, crossBills))?.list
  const marketName = (cShowName + fShowName).toLowerCase() || undefined
  return (await General.ask('lever', 'bill', { ...params, marketName }, isolatedBills))?.list
}

/** The records of one tab, for one kind of margin, under a filter of their own. */
export function leverRecords(isIsolated: boolean, type: LeverRecordsType): SheetFilteredList<LeverBill> {
  const types = Object.entries(tabs[type].types)
  return new SheetFilteredList(
    (filter) => new CommonFinanceBillRecordsBase((page) => getPage(isIsolated, type, page, filter)),
    () => ({
      searchCoinType: isIsolated ? 'isolated' : 'cross',
      orderFilterDayTypeList: filterDays(),
      orderSearchTypeList: types.length
        ? [
            { type: all, name: localized('全部') },
            ...types.map(([code, name]) => ({ type: code, name: localized(name) })),
          ]
        : [],
    }),
  )
}
