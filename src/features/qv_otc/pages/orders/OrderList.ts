import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { FilteredList } from 'qv_common/widgets/FilteredList'
import { PagedList } from 'qv_common/widgets/PagedList'
import { getOrders } from '../../calls/orders'
import type { QVOtcOrderDetail } from '../../model/QVOtcOrderDetail'

interface OrderFilter {
  /** '' for all; then the fiat says nothing. */
  coin: string
  fiat: string
  /** The code of a status, or -1 for all. */
  status: number
}

/** A user's orders of one kind: "0" those placed, "1" those on the user's own offers. */
export class OrderList extends FilteredList<OrderFilter, QVOtcOrderDetail> {
  constructor(
    readonly isMerchant: '0' | '1',
    session: object,
  ) {
    super({ coin: '', fiat: 'CNY', status: -1 }, ({ coin, fiat, status }) => {
      const about = { isMerchant, status: String(status), marketName: coin && `${coin}/${fiat}` }
      return new PagedList(
        async ({ pageIndex, pageSize }) => {
          // The next user has a list of their own.
          if (QVUserInfoManager.sharedInstance.session !== session) return []
          return getOrders({ ...about, pageIndex, pageSize })
        },
        { pageSize: 10, idOf: ({ id }) => id },
      )
    })
  }
}
