import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { spotSymbol } from 'qv_common/utils/spotSymbol'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { LabelRow, Reached } from 'qv_common/widgets/RecordRow'
import { spotPrices } from 'qv_trade_base/common/spotPrices'
import { type TransactionCategory, transactionCategoryText } from 'qv_trade_base/const/constant'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { requestEntrustDealRecord } from '../../calls/orderRecords'
import { floatingProfit, profitColour } from '../../model/floatingProfit'
import { QVEntrustDealRecordModel } from '../../model/QVEntrustDealRecordModel'
import { QVEntrustModel } from '../../model/QVEntrustModel'
import { Direction } from './QVEntrustPageHistoryItem'
import { QVEntrustShareView } from './QVEntrustShareView'

const Share = images['icon_share.png']
const Status = images['icon_info_status.png']

interface Props {
  data: QVEntrustModel
  /** The account that the order is from. */
  category: TransactionCategory
}

export class QVEntrustDetailPageState extends PageState {
  /** Nothing until they have come. */
  dealRecords: readonly QVEntrustDealRecordModel[] | undefined = undefined
  failed = false
  private readonly pair: { currency: string; exchange: string }

  constructor(private readonly data: QVEntrustModel) {
    super()
    this.pair = { currency: QVEntrustModel.currency(data), exchange: QVEntrustModel.exchange(data) }
  }

  override initState(): void {
    void this.reloadDealRecord()
    this.whileVisible(
      () => [],
      () => spotPrices().follow({ symbols: [this.symbol] }),
    )
  }

  private get symbol(): string {
    return spotSymbol(this.pair.currency, this.pair.exchange)
  }
  get lastPrice(): string {
    return spotPrices().of(this.symbol).last
  }
  get plText(): string {
    return floatingProfit(this.data, this.lastPrice)
  }

  async reloadDealRecord(): Promise<void> {
    const { entrustId } = this.data
    this.failed = false
    this.dealRecords = await requestEntrustDealRecord({ ...this.pair, entrustId })
    this.failed = !this.dealRecords
  }

  async shareOnTap(): Promise<void> {
    const isHere = stillHere()
    const ask = () => QVUserInfoManager.sharedInstance.getInvitations()
    const invitation = await withLoading(true, ask).catch(() => '')
    if (!isHere()) return
    const { data, plText, lastPrice } = this
    CommonShareDialog.show(
      <QVEntrustShareView entrustInfo={data} plText={plText} lastPrice={lastPrice} invitation={invitation} />,
    )
  }
}

/** All about an order that is over. */
export const QVEntrustDetailPage = page(
  ({ data }: Props) => new QVEntrustDetailPageState(data),
  (page, { data, category }) => (
    <CommonPage
      title={localized('订单详情')}
      useLargeTitle={false}
      centerTitle
      actions={
        <AppBarButton aria-label={localized('分享')} onClick={() => page.shareOnTap()}>
          <Share className="size-20 text-gray02" />
        </AppBarButton>
      }
    >
      <header className="flex flex-col items-center gap-6 py-20 text-center">
        <p className="text-12 text-gray02">{transactionCategoryText(category)}</p>
        <h2 className="font-bold text-24">{data.market}</h2>
        <Outcome order={data} />
      </header>
      <Summary page={page} order={data} />
      <h2 className="mt-28 border-dark04 border-b pb-10 font-medium text-16">{localized('成交明细')}</h2>
      <Fills page={page} />
    </CommonPage>
  ),
)

/** Whether the order was filled, and how much of it. */
const Outcome = observer(({ order }: { order: QVEntrustModel }) => {
  const hasTrade = QVEntrustModel.hasTrade(order)
  const colour = !hasTrade ? 'text-gray02' : QVEntrustModel.isBuy(order) ? 'text-up' : 'text-down'
  const percent = NumUtil.multiplyDecStr(QVEntrustModel.progress(order), 100).formatNum(2)
  return (
    <p className={`flex items-center gap-4 text-14 ${colour}`}>
      <Status className="size-14" />
      {localized(hasTrade ? '已成交' : '已撤销')}
      <span>({percent}%)</span>
    </p>
  )
})

const Summary = observer(({ page, order }: { page: QVEntrustDetailPageState; order: QVEntrustModel }) => (
  <div className="flex flex-col gap-12 rounded-4 bg-dark03 px-12 py-16 text-14">
    <LabelRow label={localized('时间')}>{order.time}</LabelRow>
    <LabelRow label={localized('类型')}>
      <Direction order={order} />
    </LabelRow>
    <LabelRow label={`${localized('成交数量')}/${localized('数量')}`}>
      <Reached value={order.completedNumber} of={order.numbers} />
    </LabelRow>
    <LabelRow label={`${localized('均价')}/${localized('价格')}`}>
      <Reached value={order.avgPrice} of={order.unitPrice} />
    </LabelRow>
    <LabelRow label={localized('浮动盈亏')}>
      <span className={profitColour(page.plText)}>{page.plText}</span>
    </LabelRow>
    <hr className="border-0 border-dark04 border-t" />
    <LabelRow label={localized('手续费')}>
      {order.fee} {QVEntrustModel.feeCurrency(order)}
    </LabelRow>
    <LabelRow label={localized('成交额')}>
      {order.completeTotalMoney} {QVEntrustModel.exchange(order)}
    </LabelRow>
  </div>
))

const Fills = observer(({ page }: { page: QVEntrustDetailPageState }) => (
  <CommonStateView
    data={page.dealRecords}
    failed={page.failed}
    onRetry={() => page.reloadDealRecord()}
    className="pt-32"
  >
    {(fills) => fills.map((fill, index) => <Fill key={index} fill={fill} />)}
  </CommonStateView>
))

const Fill = observer(({ fill }: { fill: QVEntrustDealRecordModel }) => (
  <div className="flex flex-col gap-12 border-dark04 border-b py-14 text-14">
    <LabelRow label={localized('时间')}>{QVEntrustDealRecordModel.showTime(fill)}</LabelRow>
    <LabelRow label={localized('数量')}>{fill.transactionNumber}</LabelRow>
    <LabelRow label={localized('价格')}>{fill.transactionPrice}</LabelRow>
    <LabelRow label={localized('成交额')}>{fill.transactionTotalMoney}</LabelRow>
  </div>
))
