import { takeAgain } from 'platform/network'
import { oneOf, or, type Read, record, text, truth, whole } from 'platform/read'
import { signedIn } from 'qv_common/utils/signedIn'
import { fromLinks, type Given, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { createElement } from 'react'
import { followCurrencyData, getCurrencyImage } from './stores/currencyData'

const coin =
  (usual: string): Read<string> =>
  (value) =>
    or(text, usual)(value).toUpperCase()
const btc = record({ currencyType: coin('BTC') })
const cross = record({ currencyType: coin('BTC'), toSpot: or(truth, false) })
const usdt = record({ currencyType: coin('USDT') })
const pair = record({ cShowName: coin('BTC'), fShowName: coin('USDT') })
const borrowRepay = record({ borrowRepayIndex: or(whole, 0), currencyName: coin('BTC') })
const topUp = record({ currencyName: or(text, 'QV'), isSearch: or(truth, false) })
const addressBook = record({ coinName: or(text, 'BTC') })
const homePage = record({ pageTypeIndex: or(whole, 0), leverTypeIndex: or(oneOf(0, 1, 2, 3, 4, 5), undefined) })
const pledges = record({ tabIndex: or(oneOf(0, 1, 2), 0) })
const search = record({ isOrderSearch: or(truth, false) })

const pages = () => import('./openPages')
const loans = () => import('./pages/borrowRepay/loans')
const pickers = () => import('./actions/pickers')
const tabs = () => import('./stores/tabs')
// Without their scripts the balances are not known, as without an answer. Who wants them asks again and again.
const spot = () => import('./calls/CoinBalance').catch(takeAgain)
const margin = () => import('./calls/margin').catch(takeAgain)

/** The wallet as the other modules see it. */
export class QVFinance extends QVFeatureModule {
  readonly moduleName = 'qv_finance'

  override readonly interfaces = {
    getSpotCurrencyInfo: async (coins: readonly string[]) => (await spot())?.getSpotCurrencyInfo(coins),
    getIsolatedLeverCurrencyInfo: async (coin: string, market: string) =>
      (await margin())?.getIsolatedLeverCurrencyInfo(coin, market),
    getCrossLeverCurrencyInfo: async (coins: readonly string[]) => (await margin())?.getCrossLeverCurrencyInfo(coins),
    getCurrencyImage,
    /** The finance tab of the home screen. */
    renderFinancePage: async () => createElement((await import('./pages/home/QVFinancePage')).QVFinancePage),
  }

  override readonly pages = {
    topUpPage: fromLinks(async (params: Given<typeof topUp> = {}) => {
      const { currencyName, isSearch } = topUp(params)
      const { chooseMoving, openMoving } = await import('./actions/openMoving')
      return isSearch ? signedIn(chooseMoving)('topUp') : openMoving('topUp', currencyName)
    }),
    withdrawalAddress: signedIn(async (params: Given<typeof addressBook> = {}) =>
      (await pages()).openWithdrawalAddresses({ coin: addressBook(params).coinName }),
    ),
    crossTransfer: signedIn(async (params: Given<typeof cross> = {}) =>
      (await pages()).openTransfer({ type: 'crossLeverAccount', ...cross(params) }),
    ),
    isolatedTransfer: signedIn(async (params: Given<typeof pair> = {}) =>
      (await pages()).openTransfer({ type: 'isolatedLeverAccount', currencyType: 'USDT', ...pair(params) }),
    ),
    usdFuturesTransfer: signedIn(async (params: Given<typeof usdt> = {}) =>
      (await pages()).openTransfer({ type: 'usdFuturesAccount', ...usdt(params) }),
    ),
    usdDiffTransfer: signedIn(async (params: Given<typeof usdt> = {}) =>
      (await pages()).openTransfer({ type: 'diffAccount', ...usdt(params) }),
    ),
    coinFuturesTransfer: signedIn(async (params: Given<typeof btc> = {}) =>
      (await pages()).openTransfer({ type: 'coinFuturesAccount', ...btc(params) }),
    ),

    crossBorrowRepay: signedIn(async (params: Given<typeof borrowRepay> = {}) => {
      const { borrowRepayIndex, currencyName } = borrowRepay(params)
      const [{ openBorrowRepay }, { crossLoans }] = await Promise.all([pages(), loans()])
      return openBorrowRepay({ account: crossLoans(currencyName), type: borrowRepayIndex === 1 ? 'repay' : 'borrow' })
    }),
    isolatedBorrowRepay: signedIn(async (params: Given<typeof pair> & Given<typeof borrowRepay> = {}) => {
      const { cShowName, fShowName } = pair(params)
      const type = borrowRepay(params).borrowRepayIndex === 1 ? 'repay' : 'borrow'
      const [{ openBorrowRepay }, { isolatedLoans }] = await Promise.all([pages(), loans()])
      return openBorrowRepay({ account: isolatedLoans(cShowName, fShowName), type })
    }),
    crossDetails: signedIn(async (params: Given<typeof pair> = {}) =>
      (await pages()).openCrossLeverDetails({ coin: pair(params).cShowName }),
    ),
    isolatedDetails: signedIn(async (params: Given<typeof pair> = {}) => {
      const { cShowName, fShowName } = pair(params)
      return (await pages()).openIsolatedLeverDetails({ coin: cShowName, quote: fShowName })
    }),

    /** No menu leads here, only links such as those of the exchange's launcher. */
    pledgeBorrow: fromLinks(
      signedIn(async (params: Given<typeof pledges> = {}) => (await pages()).openPledgeBorrow(pledges(params))),
    ),

    // The searches end with what was picked, '' for all, or with nothing.
    spotSearch: signedIn(async (params: Given<typeof search> = {}) => {
      const { chooseSpotBalance } = await pickers()
      return found(await chooseSpotBalance(undefined, { hasAll: search(params).isOrderSearch }))
    }),
    crossSearch: signedIn(async (params: Given<typeof search> = {}) => {
      const { chooseMarginCoin } = await pickers()
      return found(await chooseMarginCoin({ hasAll: search(params).isOrderSearch }))
    }),
    isolatedSearch: signedIn(async (params: Given<typeof search> = {}) => {
      const { chooseMarginPair } = await pickers()
      const picked = await chooseMarginPair({ hasAll: search(params).isOrderSearch })
      const [cShowName = '', fShowName = ''] = picked?.name.split('/') ?? []
      return picked && { cShowName, fShowName, model: picked.model }
    }),

    financeHomePage: fromLinks(async (params: Given<typeof homePage> = {}) => {
      const { pageTypeIndex, leverTypeIndex } = homePage(params)
      const { navigateToFinancePage } = await tabs()
      navigateToFinancePage(pageTypeIndex, leverTypeIndex)
      return true
    }),
    financeFuturesPage: fromLinks(async () => {
      const { navigateToFinancePage } = await tabs()
      navigateToFinancePage(3)
      return true
    }),
  }

  override setupProvider(): void {
    followCurrencyData()
  }
}

const found = (picked?: { name: string; model?: object }) => picked && { coinName: picked.name, model: picked.model }
