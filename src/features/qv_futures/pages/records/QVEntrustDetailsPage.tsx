import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { PagedList } from 'qv_common/widgets/PagedList'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { LabelRow, Reached } from 'qv_common/widgets/RecordRow'
import { FuturesEntrustModel } from 'qv_trade_base/model/FuturesEntrustModel'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { FuturesTradeRemoteService } from '../../calls/FuturesTradeRemoteService'
import { sideText } from '../../model/constant'
import { type TradeHistoryModel, timeText } from '../../model/TradeHistoryModel'
import { orderColour, typeOf } from './OrderItems'

const Status = images['icon_info_status.png']

interface Props {
  order: FuturesEntrustModel
  area: string
}

class EntrustDetailsState extends PageState {
  readonly fills: PagedList<TradeHistoryModel>

  constructor({ order, area }: Props) {
    super()
    this.fills = new PagedList(({ pageIndex }) =>
      FuturesTradeRemoteService.getTradeList(area, order.marketName, order.id, pageIndex),
    )
  }

  override initState(): void {
    this.fills.start()
  }
}

/** An order with all that it has traded. */
export const QVEntrustDetailsPage = page(
  (props: Props) => new EntrustDetailsState(props),
  (page, { order }) => (
    <main className="flex h-full flex-col bg-dark02 text-14 text-white02">
      <CommonAppBar title={localized('订单详情')} useLargeTitle={false} centerTitle />
      <div className="min-h-0 flex-1">
        <QVESmartRefresher
          onRefresh={page.fills.onRefresh}
          onLoading={page.fills.onLoading}
          hasMore={page.fills.recordList?.length ? page.fills.hasMore : undefined}
        >
          <Summary order={order} />
          <h2 className="border-dark01 border-t-8 px-15 py-12 font-medium text-16 text-white01">
            {localized('成交详情')}
          </h2>
          <Fills fills={page.fills} />
        </QVESmartRefresher>
      </div>
    </main>
  ),
)

const Summary = observer(({ order }: { order: FuturesEntrustModel }) => {
  const { isComplete, optionString } = FuturesEntrustModel
  const filled = StringUtil.multiplyDecStr(order.tradeAmount, '100')
  const percent = StringUtil.isZero(order.amount) ? '0' : StringUtil.divideDecStr(filled, order.amount)
  const or = (text: string) => text || '--'
  return (
    <header className="px-15 pt-8 pb-16">
      <p className="text-gray02">{localized('合约')}</p>
      <h1 className="py-4 font-medium text-20 text-white01">
        {order.marketName.replace('_', '/')} {localized('永续')}
      </h1>
      <p
        className={`flex items-center justify-center gap-6 py-10 ${isComplete(order) ? orderColour(order) : 'text-gray02'}`}
      >
        <Status className="size-16" />
        {localized(optionString(order))}({StringUtil.withDecimal(percent, 2)}%)
      </p>
      <div className="flex flex-col gap-10 rounded-4 bg-dark03 p-12">
        <LabelRow label={localized('订单号')}>{order.id}</LabelRow>
        <LabelRow label={localized('类型')}>
          <span className={orderColour(order)}>{`${typeOf(order)}/${sideText(order.side)}`}</span>
        </LabelRow>
        <LabelRow label={localized('成交数量/数量')}>
          <Reached value={or(order.tradeAmount)} of={or(order.amount)} />
        </LabelRow>
        <LabelRow label={localized('均价/价格')}>
          <Reached value={or(order.avgPrice)} of={or(order.price)} />
        </LabelRow>
        <LabelRow label={localized('强平价格')}>--</LabelRow>
        <hr className="border-dark04" />
        <LabelRow label={localized('手续费')}>--</LabelRow>
        <LabelRow label={localized('已实现盈亏')}>--</LabelRow>
      </div>
    </header>
  )
})

const Fills = observer(({ fills }: { fills: PagedList<TradeHistoryModel> }) => {
  const { recordList, failed, onRefresh } = fills
  if (!recordList) return failed && <CommonStatusView status="networkError" onRetry={onRefresh} className="py-32" />
  if (!recordList.length) return <CommonStatusView status="noData" className="py-32" />
  return (
    <WindowedRows data={recordList}>
      {({ createTime, amount, price, relizedPnl, feeAmount, feeCurrency }, index) => (
        <div key={index} className="mx-15 flex flex-col gap-6 border-dark04 border-b py-12">
          <LabelRow label={localized('日期')}>{timeText(createTime)}</LabelRow>
          <LabelRow label={localized('成交数量')}>{amount}</LabelRow>
          <LabelRow label={localized('价格')}>{price}</LabelRow>
          <LabelRow label={localized('已实现盈亏')}>
            {relizedPnl} {feeCurrency}
          </LabelRow>
          <LabelRow label={localized('手续费')}>
            {feeAmount} {feeCurrency}
          </LabelRow>
        </div>
      )}
    </WindowedRows>
  )
})
