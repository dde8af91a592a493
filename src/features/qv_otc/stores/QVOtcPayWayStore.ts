import { observed, type PageState } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { Localized } from 'qv_localizable/Localized'
import { localized } from '../assets/localized'
import { getPayWays, type QVOtcPayWay, readPayWays } from '../calls/accounts'
import type { QVOtcUserAccount } from '../model/QVOtcUserAccount'

const versionKey = 'QVOtcPayWayVersion'
const listKey = 'QVOtcPayWays'

const keptItems = (): readonly QVOtcPayWay[] => defaultQVCacheManager.read(listKey, readPayWays) ?? []

/** The pay ways that the exchange knows. They stay on the device, and only what is new is sent again. */
class QVOtcPayWayStore {
  items: readonly QVOtcPayWay[] = []

  /** Brings them up to date, and tells whether there are any. */
  async initPaywayInfo(): Promise<boolean> {
    const kept = keptItems()
    const ver = kept.length ? defaultQVCacheManager.getData(versionKey, '0') : '0'
    const { payway, ver: newest } = (await getPayWays(ver)) ?? {}
    const items = payway?.items.length ? payway.items : kept
    if (!items.length) return false
    this.items = items
    if (payway?.items.length) {
      defaultQVCacheManager.saveData(versionKey, String(newest))
      defaultQVCacheManager.saveData(listKey, JSON.stringify(payway.received))
    }
    return true
  }

  /** Asks the exchange only when nothing is here and nothing is kept. It tells whether there are any. */
  async load(): Promise<boolean> {
    if (!this.items.length) this.items = keptItems()
    return this.items.length > 0 || this.initPaywayInfo()
  }

  /** For the set-up of a page that needs them: asks until they are here. */
  loadFor(page: PageState): void {
    page.whileVisible(
      () => [],
      () => untilDone(5000, () => this.load()),
    )
  }
}
export const payWays = observed(new QVOtcPayWayStore())

/** Nothing for one that nobody knows, and while they are not there yet. */
export const payWayOf = (type?: number): QVOtcPayWay | undefined =>
  payWays.items.find(({ accountType }) => accountType === type)

/** Stands in for one that the exchange no longer has: the accounts there can still be seen and deleted. */
export const unknownPayWay = (accountType: number): QVOtcPayWay => ({
  accountType,
  payName: '',
  enPayName: '',
  iconUrl: '',
  type: 4,
})

/** A picture of a pay way: its sign in colours, the same for a dark ground, or the ground of its card. */
export const payWayPicture = (payWay: QVOtcPayWay | undefined, kind: 'pay1' | 'pay2' | 'bg'): string | undefined =>
  payWay && `${payWay.iconUrl}/${kind}/${encodeURIComponent(payWay.enPayName)}.png`

export const payWayName = (payWay?: QVOtcPayWay): string => {
  if (!payWay) return localized('全部')
  return Localized.language === 'zh' ? payWay.payName : payWay.enPayName
}

/** An account's bank, or else its pay way. */
export const accountName = ({ bankName, type }: QVOtcUserAccount): string => bankName || payWayName(payWayOf(type))

const preferred: Record<string, number[]> = { CNY: [1, 3, 2], HKD: [11], VND: [21, 22, 23, 24], USD: [4] }

/** The pay ways with those in front that people use for a fiat. */
export function payWaysFor(fiat = ''): QVOtcPayWay[] {
  const first = preferred[fiat.toUpperCase()] ?? []
  const place = ({ accountType }: QVOtcPayWay) => (first.indexOf(accountType) + 1 || 99) - 1
  return [...payWays.items].sort((a, b) => place(a) - place(b))
}
