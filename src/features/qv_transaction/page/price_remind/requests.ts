import { at, listOf, or, record, text, whole } from 'platform/read'
import { General } from 'qv_common/network/General'

const PriceReminderInfo = record({
  /** BTC/USDT */
  marketName: or(text, undefined),
  /** As the user typed it. */
  warnPrice: or(text, undefined),
  noticeType: or(whole, undefined),
  /** 1 when the price shall rise to it. */
  dir: or(whole, undefined),
  id: or(whole, undefined),
  frequency: or(whole, undefined),
})
/** The exchange tells the user when a price is reached. */
export type PriceReminderInfo = ReturnType<typeof PriceReminderInfo>

const list = (name: string) => record({ found: at(name, listOf(PriceReminderInfo)) })
const shown = { showLoading: true, showErrorToast: true }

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

export const createReminder = async (reminder: Wanted): Promise<boolean> =>
  !!(await General.ask('analysis', 'setPriceWarns', { ...reminder }, () => true, shown))

export const deleteReminder = async (id: number): Promise<boolean> =>
  !!(await General.ask('analysis', 'delPriceWarns', { ids: String(id) }, () => true, shown))
