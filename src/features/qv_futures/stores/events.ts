import { EventBus } from 'qv_common/utils/EventBus'

/** Carries news between the contract pages and their sheets. */
export const futuresEventBus = new EventBus()

/** An order was placed, cancelled or closed elsewhere: the lists are out of date. */
export class PushRefreshRecordEvent {}
