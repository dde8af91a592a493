import { observed } from 'platform/PageState'

/**
 * Counts the calls that have ended and may have moved money. Whoever shows what the user has follows it: the page that sent
 * the call may be closed by then, and another one open.
 */
export const moneyMoves = observed({ count: 0 })
