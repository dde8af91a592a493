import { done } from 'platform/read'
import { sameUser } from 'qv_common/model/currentUser'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import type { ShownOptions } from 'qv_common/network/withLoading'
import type { TransactionCategory } from 'qv_trade_base/const/constant'
import { accountCodes } from '../model/accountCodes'
import type { QVEntrustType } from '../model/constant'
import { marketOf, type Pair } from './orderRecords'

// What a user may do about their spot and margin orders.

interface NewOrder extends Pair {
  category: TransactionCategory
  tradeType: 'buy' | 'sell'
  price: string
  amount: string
  /** As typed, or '' when none was asked for. */
  tradePassword: string
  /** For margin accounts: borrow what is missing, pay back what the order brings. */
  autoBorrow?: boolean
  autoRepay?: boolean
}

/** The exchange's answer, whatever it is: "1000" says that the order is placed. */
export interface PlacedOrder {
  code: string
  message: string
  /** None came: the order may stand. */
  mayBeDone?: boolean
  /** On a failure that the exchange handles by itself: then nothing is shown. */
  loadId?: string
}

const place = (method: string, order: NewOrder, own: Record<string, string>): Promise<PlacedOrder> =>
  General.act(
    'trans',
    method,
    {
      currencyType: order.currency,
      exchangeType: order.exchange,
      type: order.tradeType === 'buy' ? '1' : '0',
      ...own,
      timeStamp: String(Math.floor(Date.now() / 1000)),
      safePwd: order.tradePassword,
      fingerprint: '',
      fingerCode: '',
      acctype: accountCodes[order.category],
      enableExpress: String(order.autoBorrow ?? ''),
      ext: order.autoBorrow === undefined ? '' : 'v2',
      autoRepay: String(order.autoRepay ?? ''),
    },
    done,
  ).catch(({ code, message, data, mayBeDone }: QVNetworkError) => {
    const { loadId } = (data ?? {}) as { loadId?: unknown }
    return { code, message, mayBeDone, loadId: String(loadId ?? '') }
  })

export const requestCreateLimitOrder = (order: NewOrder) =>
  place('doEntrust', order, { isPlan: '0', unitPrice: order.price, number: order.amount })

export const requestCreatePlanOrder = (order: NewOrder & { triggerPrice: string }) =>
  place('newPlanEntrust', order, {
    planPrice: order.price,
    planAmount: order.amount,
    triggerPrice: order.triggerPrice,
  })

const isDone = (request: Promise<unknown>): Promise<boolean> =>
  request.then(
    () => true,
    () => false,
  )
const toasts: ShownOptions = { showLoading: true, showErrorToast: true, showMessageToast: true }

type OpenOrder = Pair & { entrustId: string }

const cancel = (order: OpenOrder, type: QVEntrustType, send: typeof General.doRequest, shown?: ShownOptions) =>
  send(
    'trans',
    type === 'limit' ? 'cancelEntrust' : 'cancelPlanEntrust',
    { currencyType: order.currency, exchangeType: order.exchange, entrustId: order.entrustId },
    done,
    shown,
  )

export const requestCancelEntrust = (order: OpenOrder, type: QVEntrustType) =>
  isDone(cancel(order, type, General.act, toasts))

/** Cancels each of the orders while their user is there, and ends with what went wrong. */
export async function requestCancelEach(orders: readonly OpenOrder[], type: QVEntrustType): Promise<QVNetworkError[]> {
  const errors: QVNetworkError[] = []
  const left = [...orders]
  const isTheirs = sameUser()
  const next = async (): Promise<void> => {
    for (let order = left.shift(); order && isTheirs(); order = left.shift())
      await cancel(order, type, General.doRequest).catch((error: QVNetworkError) => errors.push(error))
  }
  await Promise.all([next(), next(), next(), next()])
  // Once for all of them, or each page would ask anew after each.
  moneyMoves.count++
  return errors
}

export interface CancelAll extends Pair {
  category: TransactionCategory
  isPlan: boolean
  /** The exchange has one code for sales and for both sides, and cancels both. */
  tradeType: 'buy' | 'all'
}

/** Two empty names stand for all markets. */
export const requestCancelAllEntrust = (wanted: CancelAll) =>
  isDone(
    General.act(
      'trans',
      'cancelAllEntrust',
      {
        market: marketOf(wanted),
        acctType: accountCodes[wanted.category],
        type: wanted.tradeType === 'buy' ? '1' : '0',
        isPlan: String(wanted.isPlan),
        startTime: '',
        endTime: '',
      },
      done,
      toasts,
    ),
  )

/** What margin orders bring pays back the debt. */
export const requestSetRepayState = (value: boolean) =>
  isDone(General.doRequest('lever', 'setRepayState', { enableRepay: String(value) }, done))

/** Margin orders borrow what is missing. */
export const requestSetExpressState = (value: boolean) =>
  isDone(General.doRequest('vip', 'setExpressState', { enableExpress: String(value) }, done))
