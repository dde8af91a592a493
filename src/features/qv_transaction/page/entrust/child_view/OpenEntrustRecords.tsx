import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { withLoading } from 'qv_common/network/withLoading'
import { HighlightedText } from 'qv_common/widgets/HighlightedText'
import type { PagedList } from 'qv_common/widgets/PagedList'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import type { QVEntrustType, QVTradeType } from '../../../common/constant'
import { localized } from '../../../common/localized'
import type { Pair } from '../../../common/RemoteServiceEntrust'
import { requestCancelAllEntrust, requestCancelEntrust } from '../../../common/RemoteServiceOrder'
import { QVEntrustModel } from '../../../model/QVEntrustModel'
import { searchMarket } from '../../pickers'
import { EntrustRecords } from './EntrustRecords'

const allSides = ['all', 'buy', 'sell'] as const

/** Orders that the user can take back: one, or all that the list stands for. */
export abstract class OpenEntrustRecords extends EntrustRecords {
  abstract readonly entrustType: QVEntrustType
  /** "All orders", "Buy orders" … */
  abstract sideText(side: QVTradeType): string

  /** `pair` is the market that the user comes from; with `useCustomConfig` the list begins with its orders alone. */
  constructor(
    category: TransactionCategory,
    protected readonly pair: Pair,
    { useCustomConfig = false } = {},
  ) {
    super(category, useCustomConfig ? { currency: pair.currency, exchange: pair.exchange } : undefined)
  }

  get marketText(): string {
    const { currency, exchange } = this.choice
    return currency && exchange ? `${currency}/${exchange}` : localized('所有币对')
  }

  async tradeSideFilterOnTap(): Promise<void> {
    const items = allSides.map((side) => ({ identify: side, text: this.sideText(side) }))
    const tradeType = await QVActionDialog.show<QVTradeType>(items, this.choice.tradeType)
    if (tradeType && tradeType !== this.choice.tradeType) await this.choose({ tradeType })
  }

  async marketFilterOnTap(): Promise<void> {
    const market = await searchMarket(this.category)
    if (market) await this.choose(market)
  }

  async entrustRevokeOnPress(order: QVEntrustModel): Promise<void> {
    if (await requestCancelEntrust(idOf(order), this.entrustType)) await this.list.renew()
  }

  /** Whether it makes sense to ask the user. */
  protected canRevokeAll(_orders: readonly QVEntrustModel[]): boolean {
    return true
  }

  async revokeAllOnTap(): Promise<void> {
    const isSell = this.choice.tradeType === 'sell'
    const { recordList, hasMore } = isSell ? await withLoading(true, () => this.wholeList()) : this.list
    const orders = recordList?.filter(QVEntrustModel.canCancel)
    if (!orders || !this.canRevokeAll(orders)) return
    const count = `${orders.length}${hasMore && !isSell ? '+' : ''}`
    const text = localized('撤销全部${amount}笔委托', { '${amount}': `\${${count}}` })
    if (!(await QVCommonHintDialog.showDefaultWithIcon({ contentView: <HighlightedText text={text} /> }))) return
    if (isSell) await this.revokeEach(orders)
    else if (!(await this.revokeAll())) return
    await this.list.onRefresh()
  }

  /** Also those that have not been scrolled to. */
  private revokeAll(): Promise<boolean> {
    const { currency, exchange, tradeType, time } = this.choice
    return requestCancelAllEntrust({
      category: this.category,
      currency,
      exchange,
      tradeType: tradeType === 'buy' ? 'buy' : 'all',
      isPlan: this.entrustType === 'plan',
      startTime: time?.startTimeStamp,
      endTime: time?.endTimeStamp,
    })
  }

  /** Asked to cancel all sales, the exchange would cancel what buys as well. */
  private revokeEach(orders: readonly QVEntrustModel[]): Promise<unknown> {
    const revoke = (order: QVEntrustModel) =>
      requestCancelEntrust(idOf(order), this.entrustType, { showMessageToast: order === orders.at(-1) })
    return withLoading(true, () => Promise.all(orders.map(revoke)))
  }

  private async wholeList(): Promise<PagedList<QVEntrustModel>> {
    const list = this.listOf(this.choice)
    let hasCome = await list.onRefresh()
    while (hasCome && list.hasMore) hasCome = await list.onLoading()
    return list
  }
}

const idOf = (order: QVEntrustModel) => ({
  currency: QVEntrustModel.currency(order),
  exchange: QVEntrustModel.exchange(order),
  entrustId: order.entrustId,
})
