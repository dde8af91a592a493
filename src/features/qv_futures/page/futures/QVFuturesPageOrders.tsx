import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { QVTradeEntrustHead } from 'qv_trade_base/widgets/QVTradeEntrustHead'
import { images } from '../../assets/images'
import { entrustOrderTypeText } from '../../common/constant'
import { localized } from '../../common/localized'
import { EntrustAlgosPageItem, EntrustUndonePageItem } from '../entrust/OrderItems'
import { PositionCard } from './PositionCard'
import {
  cancelAllOrders,
  closeAllPositions,
  entrustOrderTypeOnTap,
  entrustRevokeOnPress,
  navigateToEntrustPage,
} from './QVFuturesPageAction'
import type { QVFuturesPageState } from './QVFuturesPageState'

const Down = images['icon_arrow_down.png']

interface Props {
  page: QVFuturesPageState
}

/** The open orders that the filter lets through; nothing until they are known. */
function shownOrders({ market, entrustOrderType: filter }: QVFuturesPageState) {
  const { entrustList, planEntrustList, stopEntrustList } = market.account
  const plain = filter === 'all' || filter === 'limited' ? entrustList : []
  const plans = filter === 'all' || filter === 'plan' ? planEntrustList : []
  const stops = filter === 'all' || filter === 'stop' ? stopEntrustList : []
  return (
    plain && plans && stops && { plain, algos: [...plans, ...stops], count: plain.length + plans.length + stops.length }
  )
}

const counted = (count?: number) => (count === undefined || count < 20 ? count : '20+')

/** Stays below the market's name when the page is scrolled. */
export const EntrustHeader = observer(({ page }: Props) => (
  <div className="sticky top-51 z-1 border-dark04 border-b bg-dark02">
    <QVTradeEntrustHead
      lists={[
        ['entrust', localized('当前委托'), counted(shownOrders(page)?.count)],
        ['positions', localized('持有仓位'), counted(page.market.account.positionsList?.length)],
      ]}
      chosen={page.entrustListType}
      onChange={(list) => {
        page.entrustListType = list
      }}
      recordListOnTap={() => void navigateToEntrustPage(page)}
    />
    <Options page={page} />
  </div>
))

const Options = observer(({ page }: Props) => {
  const isPositions = page.entrustListType === 'positions'
  const count = isPositions ? page.market.account.positionsList?.length : shownOrders(page)?.count
  if (isPositions && !count) return
  return (
    <div className="flex h-36 items-center justify-between px-15">
      {isPositions ? (
        <span />
      ) : (
        <button
          type="button"
          className="flex h-full items-center gap-2 text-12 text-gray02"
          onClick={() => void entrustOrderTypeOnTap(page)}
        >
          {entrustOrderTypeText(page.entrustOrderType)}
          <Down className="size-14" />
        </button>
      )}
      {!!count && (
        <CommonButton
          buttonSize="SMALLER"
          look="gray"
          className="px-10"
          onClick={() => void (isPositions ? closeAllPositions(page) : cancelAllOrders(page))}
        >
          {localized(isPositions ? '一键平仓' : '撤销全部')}
        </CommonButton>
      )}
    </div>
  )
})

export const EntrustList = observer(({ page }: Props) => {
  const { account } = page.market
  const orders = shownOrders(page)
  const isPositions = page.entrustListType === 'positions'
  const list = isPositions ? account.positionsList : orders
  if (!QVUserInfoManager.sharedInstance.isLogin) return <CommonStatusView status="noData" className="py-60" />
  if (!list) return <LoadingView />
  if (!(isPositions ? account.positionsList?.length : orders?.count))
    return <CommonStatusView status="noData" className="py-60" />
  return (
    <div className="pb-48">
      {isPositions
        ? account.positionsList?.map((position) => <PositionCard key={position.id} page={page} position={position} />)
        : [
            orders?.plain.map((order) => (
              <EntrustUndonePageItem
                key={order.id}
                order={order}
                onRevoke={() => void entrustRevokeOnPress(page, order, false)}
              />
            )),
            orders?.algos.map((order) => (
              <EntrustAlgosPageItem
                key={order.id}
                order={order}
                onRevoke={() => void entrustRevokeOnPress(page, order, true)}
              />
            )),
          ]}
    </div>
  )
})
