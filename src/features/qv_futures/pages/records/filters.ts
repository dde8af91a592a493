import { localized } from '../../assets/localized'
import type { RecordFilter } from './ContractRecords'

/** What a list can be limited to, by the codes of a filter's field. */
export interface Choice {
  name: Exclude<keyof RecordFilter, 'currency' | 'exchange'>
  items: readonly (readonly [code: string | boolean, label: string])[]
}

export const tradeTypes = (): Choice => ({
  name: 'side',
  items: [
    ['', localized('全部')],
    ['1', localized('买入')],
    ['-1', localized('卖出')],
  ],
})

export const sides = (): Choice => ({
  name: 'side',
  items: [
    ['', localized('全部')],
    ['1', localized('开多')],
    ['2', localized('开空')],
    ['3', localized('平多')],
    ['4', localized('平空')],
  ],
})

export const marginChanges = (): Choice => ({
  name: 'side',
  items: [
    ['', localized('全部')],
    ['1', localized('增加')],
    ['0', localized('减少')],
  ],
})

/** The second contract keeps the two apart. */
export const marginModes = (): Choice => ({
  name: 'isIsolated',
  items: [
    [false, localized('全仓')],
    [true, localized('逐仓')],
  ],
})

const outcomeTexts = {
  success: 'diff.success',
  part_success: 'diff.part_success',
  failed: 'diff.failed',
  cancel: 'diff.cancel',
  underway: 'diff.underway',
} as const
type Outcome = keyof typeof outcomeTexts

/** What became of an order of the second contract; nothing for a code that is not known. */
export const outcomeText = (status: string): string =>
  Object.hasOwn(outcomeTexts, status) ? localized(outcomeTexts[status as Outcome]) : ''

export const outcomes = (): Choice => ({
  name: 'status',
  items: [
    ['', localized('全部')],
    ...(['success', 'part_success', 'failed', 'cancel'] as const).map((code) => [code, outcomeText(code)] as const),
  ],
})
