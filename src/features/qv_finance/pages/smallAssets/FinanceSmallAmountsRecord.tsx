import { PageState, page } from 'platform/PageState'
import { asTextOrDashes, record, recordsOf } from 'platform/read'
import { General } from 'qv_common/network/General'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { localized } from '../../assets/localized'
import { BillRow } from '../../widgets/BillRow'

const conversion = record({
  currencyName: asTextOrDashes,
  exchangeAmount: asTextOrDashes,
  exchangeQv: asTextOrDashes,
  qvFee: asTextOrDashes,
  createTime: asTextOrDashes,
})

class SmallRecordsState extends PageState {
  readonly list = new PagedList(
    ({ pageIndex: pageNo, pageSize }) => General.ask('assets', 'records', { pageNo, pageSize }, recordsOf(conversion)),
    { pageSize: 10 },
  )
}

/** What was turned into QV so far. */
export const FinanceSmallAmountsRecord = page(
  () => new SmallRecordsState(),
  ({ list }) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('兑换记录')} />
      <p className="flex h-36 items-center justify-between px-16 text-12 text-dark06">
        <span>{localized('币种/时间')}</span>
        {localized('兑换QV/手续费')}
      </p>
      <div className="min-h-0 flex-1">
        <PagedListView list={list}>
          {({ exchangeAmount, currencyName, createTime, exchangeQv, qvFee }, index) => (
            <BillRow
              key={index}
              title={`${exchangeAmount} ${currencyName.toUpperCase()}`}
              time={QVDateUtils.convertTimeFormatString2(Number(createTime), { pattern: 'yyyy-MM-dd HH:mm' })}
              change={`${exchangeQv} QV`}
              balance={`${qvFee} QV`}
            />
          )}
        </PagedListView>
      </div>
    </main>
  ),
)
