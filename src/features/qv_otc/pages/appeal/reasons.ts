import { localized } from '../../assets/localized'

/** Why somebody appeals, by the exchange's codes and in the order of the list. */
const reasons = {
  1: 'appeal.appeal_type_no_response',
  2: 'appeal.appeal_type_fraud',
  3: 'appeal.appeal_type_no_confirm_order',
  4: 'appeal.appeal_type_no_pay_money',
  9: 'appeal.appeal_type_other',
} as const
export type AppealType = keyof typeof reasons
export const appealTypes = [1, 2, 3, 4, 9] as const
/** A code that nobody knows is another reason. */
export const appealName = (type?: number): string =>
  type === undefined ? '' : localized(reasons[type as AppealType] ?? reasons[9])
