import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Loaded } from 'qv_common/utils/Loaded'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { Figure } from 'qv_common/widgets/Figure'
import { PagedList } from 'qv_common/widgets/PagedList'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { localized } from '../../assets/localized'
import { type PledgeOrderModel, requestPledgeInfo, requestPledgeOrderList } from '../../calls/pledge'
import { type Worth, written } from '../../model/Worth'
import { openPledgeBorrow, openPledgeRecords } from '../../openPages'
import { assets } from '../../stores/AssetsConvert'
import { headerValuation } from '../../stores/choices'
import { followAssets } from '../../stores/followAssets'
import { FinanceHeader, RecordsButton } from '../../widgets/FinanceHeader'
import { Private } from '../../widgets/Money'
import { PledgeOrderItem } from './PledgeOrderItem'

class FinancePledgeHomeState extends PageState {
  readonly orders = new PagedList<PledgeOrderModel>((page) => requestPledgeOrderList('borrowing', page), {
    idOf: ({ orderNo }) => orderNo,
    mayShrink: true,
  })
  readonly totals = new Loaded(requestPledgeInfo)

  override initState(): void {
    followAssets(this)
    follow(this, () => [this.totals, this.orders])
  }

  get pledged(): Worth | undefined {
    const { value } = this.totals
    return value && { BTC: value.totalPledgeBtc, DQ: value.totalPledgeDq, USDT: value.totalPledgeUsdt }
  }
  get borrowed(): Worth | undefined {
    const { value } = this.totals
    return value && { BTC: value.totalBorrowBtc, DQ: value.totalBorrowDq, USDT: value.totalBorrowUsdt }
  }

  readonly refresh = async (): Promise<boolean> => {
    const [done] = await Promise.all([this.orders.onRefresh(), this.totals.load(), assets().refresh()])
    return done
  }
}

const Total = observer(({ label, worth }: { label: string; worth?: Worth }) => {
  const money = headerValuation().current
  return (
    <Figure label={`${label}(${money})`}>
      <Private>{written(worth, money)}</Private>
    </Figure>
  )
})

/** What secures the user's loans, and the loans that run. */
export const FinancePledgeHome = page(
  () => new FinancePledgeHomeState(),
  ({ orders, pledged, borrowed, refresh }) => {
    const { recordList, failed, hasMore, onLoading } = orders
    return (
      <QVESmartRefresher onRefresh={refresh} onLoading={onLoading} hasMore={recordList?.length ? hasMore : undefined}>
        <FinanceHeader
          title={localized('总资产')}
          worth={assets().main?.pledgeNet}
          right={<RecordsButton name={localized('质押记录')} onTap={() => void openPledgeRecords()} />}
        >
          <div className="grid grid-cols-2 gap-12 py-16">
            <Total label={localized('总质押折合')} worth={pledged} />
            <Total label={localized('总借款折合')} worth={borrowed} />
          </div>
          <CommonButton buttonSize="SMALL" look="gray" className="w-full" onClick={() => void openPledgeBorrow()}>
            {localized('质押借款')}
          </CommonButton>
        </FinanceHeader>
        <section className="mt-8 bg-dark02 pb-16">
          <header className="flex gap-24 border-dark04 border-b px-16 text-16">
            <h2 className="border-red border-b-2 py-12 font-medium text-white01">{localized('借款中')}</h2>
            <button type="button" className="text-gray02" onClick={() => void openPledgeBorrow({ tabIndex: 2 })}>
              {localized('已完成')}
            </button>
          </header>
          <CommonStateView data={recordList} failed={failed} onRetry={refresh} className="py-40">
            {(records) => (
              <WindowedRows data={records}>
                {(order) => <PledgeOrderItem key={order.orderNo} order={order} kind="borrowing" />}
              </WindowedRows>
            )}
          </CommonStateView>
        </section>
      </QVESmartRefresher>
    )
  },
)
