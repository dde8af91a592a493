import { kept } from 'qv_cache_manager/kept'

/** The money in which totals are shown. */
export type FinanceHeaderValuationType = 'USDT' | 'DQ' | 'BTC'

export const headerValuation = kept<FinanceHeaderValuationType>('financeHeaderValuation', ['USDT', 'DQ', 'BTC'], 'USDT')
/** Amounts are shown; otherwise stars stand in their place on every finance page. */
export const seeMoney = kept('financeSeeMoney', [false, true], true)
/** The overview leaves out accounts that hold nothing. */
export const hidesEmptyAccounts = kept('financeAssetsOverview', [false, true], false)
/** The spot page leaves out coins that are worth nothing. */
export const hidesSmallAssets = kept('financeSmallAssetsSpot', [false, true], false)
/** The savings page leaves out what the user has nothing of. */
export const onlySavings = kept('financeAssetsManagement', [false, true], false)
