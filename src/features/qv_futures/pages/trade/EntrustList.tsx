import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonStatusView, Spinner } from 'qv_common/widgets/CommonStatusView'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVTradeEntrustHead } from 'qv_trade_base/widgets/QVTradeEntrustHead'
import type { ReactElement } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { areaTypeText, entrustOrderTypeText } from '../../model/constant'
import { EntrustAlgosPageItem, EntrustUndonePageItem } from '../records/OrderItems'
import { navigateToEntrustPage } from './menu'
import { PositionCard } from './PositionCard'
import type { QVFuturesPageState } from './QVFuturesPageState'
import { closeAllPositions } from './sheets'
import { cancelAllOrders, entrustOrderTypeOnTap, entrustRevokeOnPress } from './taps'

const Down = images['icon_arrow_down.png']

interface Props {
  page: QVFuturesPageState
}

/** The open orders that the filter lets through; nothing until they are known. When some can't be had, the others. */
function shownOrders({ market, entrustOrderType: filter }: QVFuturesPageState) {
  const { orders, plans, stops } = market.account
  const shows = (type: typeof filter) => filter === 'all' || filter === type
  const lists = [shows('limited') && orders, shows('plan') && plans, shows('stop') && stops].filter((list) => !!list)
  const hasFailed = lists.some((list) => list.hasFailed)
  const isOld = lists.some((list) => list.isOld)
  const count = lists.reduce((sum, { rows = [] }) => sum + rows.length, 0)
  if (lists.some(({ rows }) => !rows) && !((hasFailed || isOld) && count)) return
  return {
    plain: (shows('limited') && orders.rows) || [],
    algos: [...((shows('plan') && plans.rows) || []), ...((shows('stop') && stops.rows) || [])],
    count,
    hasFailed,
    isOld,
  }
}

const counted = (count?: number) => (count === undefined || count < 20 ? count : '20+')

/** Stays below the market's name when the page is scrolled. */
export const EntrustHeader = observer(({ page }: Props) => {
  const none = QVUserInfoManager.sharedInstance.isLogin ? undefined : 0
  const [orders, { positions }] = [shownOrders(page), page.market.account]
  return (
    <div className="sticky top-51 z-1 border-dark04 border-b bg-dark02">
      <QVTradeEntrustHead
        lists={[
          ['entrust', localized('当前委托'), orders?.isOld ? '--' : (counted(orders?.count) ?? none)],
          ['positions', localized('持有仓位'), positions.isOld ? '--' : (counted(positions.rows?.length) ?? none)],
        ]}
        chosen={page.entrustListType}
        onChange={(list) => {
          page.entrustListType = list
          void page.family.reload(page.market)
        }}
        recordListOnTap={() => void navigateToEntrustPage(page)}
      />
      {page.entrustListType === 'positions' ? <PositionOption page={page} /> : <EntrustOption page={page} />}
    </div>
  )
})

const EntrustOption = observer(({ page }: Props) => (
  <div className="flex h-36 items-center justify-between px-15">
    <button
      type="button"
      className="flex h-full items-center gap-2 text-12 text-gray02"
      onClick={() => void entrustOrderTypeOnTap(page)}
    >
      {entrustOrderTypeText(page.entrustOrderType)}
      <Down className="size-14" />
    </button>
    {shownOrders(page)?.isOld && <Renewal />}
    {!!shownOrders(page)?.count && <All onTap={() => void cancelAllOrders(page)}>{localized('撤销全部')}</All>}
  </div>
))

const PositionOption = observer(({ page }: Props) => {
  const { account, areaType } = page.market
  if (!account.positions.rows?.length) return
  return (
    <div className="flex h-36 items-center px-15">
      {areaType === 'competition' && (
        <span className="rounded-2 bg-main px-6 py-2 text-10 text-label">{areaTypeText(areaType)}</span>
      )}
      {account.positions.isOld && <Renewal />}
      <All onTap={() => void closeAllPositions(page)}>{localized('一键平仓')}</All>
    </div>
  )
})

/** What is listed may have changed, and is being asked for. It moves nothing under a finger. */
const Renewal = observer(() => (
  <span role="status" aria-label={commonLocalized('正在加载')} className="ml-auto">
    <Spinner className="size-16 animate-spin text-red" />
  </span>
))

const All = observer(({ onTap, children }: { onTap: () => void; children: string }) => (
  <CommonButton
    buttonSize="SMALLER"
    look="gray"
    className="relative ml-auto px-10 after:absolute after:-inset-6"
    onClick={onTap}
  >
    {children}
  </CommonButton>
))

export const EntrustList = observer(({ page }: Props) => {
  const { market, family } = page
  const isPositions = page.entrustListType === 'positions'
  const rows = isPositions ? positionRows(page) : orderRows(page)
  const hasFailed = isPositions ? market.account.positions.hasFailed : shownOrders(page)?.hasFailed
  const retry = () => family.reload(market)
  return (
    <CommonStateView
      data={rows}
      failed={market.account.failed}
      onRetry={retry}
      signedOut="noData"
      className="pt-24 pb-60"
    >
      {(rows) => (
        <div className="pb-48">
          <WindowedRows data={rows}>{(row) => row}</WindowedRows>
          {hasFailed && <CommonStatusView status="networkError" onRetry={retry} className="pt-24" />}
        </div>
      )}
    </CommonStateView>
  )
})

const positionRows = (page: QVFuturesPageState): ReactElement[] | undefined =>
  page.market.account.positions.rows?.map((position) => (
    <PositionCard key={position.id} page={page} position={position} />
  ))

function orderRows(page: QVFuturesPageState): ReactElement[] | undefined {
  const orders = shownOrders(page)
  return (
    orders && [
      ...orders.plain.map((order) => (
        <EntrustUndonePageItem key={order.id} order={order} onRevoke={() => entrustRevokeOnPress(page, order, false)} />
      )),
      ...orders.algos.map((order) => (
        <EntrustAlgosPageItem key={order.id} order={order} onRevoke={() => entrustRevokeOnPress(page, order, true)} />
      )),
    ]
  )
}
