import { at, done, type Id, or, record, recordsOf, text, whole, wholeId } from 'platform/read'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'

const PriceReminderInfo = record({
  /** BTC/USDT */
  marketName: or(text, undefined),
  /** As the user typed it. */
  warnPrice: or(text, undefined),
  noticeType: or(whole, undefined),
  /** 1 when the price shall rise to it. */
  dir: or(whole, undefined),
  id: or(wholeId, undefined),
  frequency: or(whole, undefined),
})
/** The exchange tells the user when a price is reached. */
export type PriceReminderInfo = ReturnType<typeof PriceReminderInfo>

const list = (name: string) => record({ found: at(name, recordsOf(PriceReminderInfo)) })

export const requestMarketReminders = async (marketName: string) =>
  (await General.ask('analysis', 'getPriceWarnsList', { marketName }, list('array')))?.found

/** All of the user's, sorted by the exchange. */
export const requestAllReminders = async (sortType?: string, sortDir?: string) =>
  (await General.ask('analysis', 'getPriceWarnsPage', { sortType, sortDir }, list('data')))?.found

interface Wanted {
  marketName: string
  warnPrice: string
  noticeType: string
  dir?: string
  frequency: string
}

/** Tells whether it was created; nothing when no answer came, because then it may have been. */
export async function createReminder(reminder: Wanted): Promise<boolean | undefined> {
  try {
    await General.doRequest('analysis', 'setPriceWarns', { ...reminder }, done, { showLoading: true })
    return true
  } catch (error) {
    const { message, mayBeDone } = error as QVNetworkError
    if (mayBeDone) return
    CommonToast.show(message)
    return false
  }
}

export async function deleteReminder(id: Id): Promise<boolean> {
  return !!(await General.ask('analysis', 'delPriceWarns', { ids: String(id) }, done, withErrors))
}
