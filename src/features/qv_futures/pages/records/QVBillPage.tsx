import { page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { RecordRow } from 'qv_common/widgets/RecordRow'
import { Localized } from 'qv_localizable/Localized'
import { localized } from '../../assets/localized'
import { DiffContractRemoteService } from '../../calls/DiffContractRemoteService'
import { FuturesFundRemoteService } from '../../calls/FuturesFundRemoteService'
import { FuturesBillModel } from '../../model/bills'
import { timeText } from '../../model/TradeHistoryModel'
import { byTime, ContractRecords, ContractRecordsView, type RecordSource } from './ContractRecords'
import { inRanges, plain } from './PastRecords'

const secondTypes = {
  fee: 'diff.bill.fee',
  capital: 'diff.bill.capital',
  fee_ret: 'diff.bill.fee_ret',
  earning: 'diff.bill.earning',
  cash: 'diff.bill.cash',
  transfer: 'diff.bill.transfer',
  commission: 'diff.bill.commission',
  air_drop: 'diff.bill.air_drop',
} as const

export class QVBillPageState extends ContractRecords<FuturesBillModel> {
  types: Awaited<ReturnType<typeof FuturesFundRemoteService.getBillTypes>> = new Map()

  constructor(source: RecordSource) {
    const { type, currencyType, futuresAccountType, exchange } = source
    if (type !== 1)
      super(source, async (_, { perId }) => byTime(await DiffContractRemoteService.walletHistory(exchange, perId)))
    else
      super(
        source,
        (_, { pageIndex, dataType }) =>
          FuturesFundRemoteService.getBill(currencyType, futuresAccountType, {
            isHistory: dataType,
            pageNum: pageIndex,
          }),
        { ...inRanges, idOf: ({ id }) => id },
      )
  }

  override initState(): void {
    if (this.source.type === 1) this.own(untilDone(3000, this.loadTypes))
  }

  private readonly loadTypes = async (): Promise<boolean> => {
    this.types = await FuturesFundRemoteService.getBillTypes(this.source.currencyType)
    return this.types.size > 0
  }

  /** The futures back end names its kinds itself. One that is not known has no name. */
  typeText({ id, type }: FuturesBillModel): string {
    if (id) return this.types.get(type)?.[Localized.language === 'zh' ? 'cnDesc' : 'enDesc'] ?? ''
    return Object.hasOwn(secondTypes, type) ? localized(secondTypes[type as keyof typeof secondTypes]) : ''
  }
}

/** What came to the account and what went. */
export const QVBillPage = page(
  (source: RecordSource) => new QVBillPageState(source),
  (page) => (
    <ContractRecordsView page={page}>
      {(bill, index) => (
        <RecordRow
          key={index}
          title={bill.unit.toUpperCase()}
          time={timeText(bill.createTime)}
          lines={[
            [localized('类型'), page.typeText(bill)],
            bill.symbol && [localized('合约'), plain(bill.symbol)],
            [localized('总额'), `${FuturesBillModel.changeAmount1(bill)} ${bill.unit.toUpperCase()}`],
          ]}
        />
      )}
    </ContractRecordsView>
  ),
)
