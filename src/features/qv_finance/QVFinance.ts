import { or, type Read, record, text, truth, whole } from 'platform/read'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { createElement } from 'react'
import { followCurrencyData, getCurrencyImage } from './common/currencyData'
import { getCrossLeverCurrencyInfo, getIsolatedLeverCurrencyInfo } from './common/LeverInfo'
import { getSpotCurrencyInfo } from './common/SpotInfo'
import { signedIn } from './utils/signedIn'

const coin =
  (usual: string): Read<string> =>
  (value) =>
    or(text, usual)(value).toUpperCase()
const btc = record({ currencyType: coin('BTC') })
const usdt = record({ currencyType: coin('USDT') })
const pair = record({ cShowName: coin('BTC'), fShowName: coin('USDT') })
const topUp = record({ currencyName: or(text, 'QV'), isSearch: or(truth, false) })
const addressBook = record({ coinName: or(text, 'BTC') })
const homePage = record({ pageTypeIndex: or(whole, 0) })
const search = record({ isOrderSearch: or(truth, false) })

const pages = () => import('./views/openPages')
const pickers = () => import('./views/pickers')
const tabs = () => import('./common/tabs')

/** The wallet as the other modules see it. */
export class QVFinance extends QVFeatureModule {
  readonly moduleName = 'qv_finance'

  override readonly interfaces = {
    getSpotCurrencyInfo,
    getIsolatedLeverCurrencyInfo,
    getCrossLeverCurrencyInfo,
    getCurrencyImage,
    /** The finance tab of the home screen. */
    renderFinancePage: async () => createElement((await import('./views/QVFinancePage')).QVFinancePage),
  }

  override readonly pages = {
    topUpPage: async (params: object) => {
      const { currencyName, isSearch } = topUp(params)
      const { chooseMoving, openMoving } = await import('./views/openMoving')
      return isSearch ? signedIn(chooseMoving)('topUp') : openMoving('topUp', currencyName)
    },
    withdrawalAddress: signedIn(async (params: object) =>
      (await pages()).openWithdrawalAddresses({ coin: addressBook(params).coinName }),
    ),
    crossTransfer: signedIn(async (params: object) =>
      (await pages()).openTransfer({ type: 'crossLeverAccount', ...btc(params) }),
    ),
    isolatedTransfer: signedIn(async (params: object) =>
      (await pages()).openTransfer({ type: 'isolatedLeverAccount', currencyType: 'USDT', ...pair(params) }),
    ),
    usdFuturesTransfer: signedIn(async (params: object) =>
      (await pages()).openTransfer({ type: 'usdFuturesAccount', ...usdt(params) }),
    ),
    usdDiffTransfer: signedIn(async (params: object) =>
      (await pages()).openTransfer({ type: 'diffAccount', ...usdt(params) }),
    ),
    coinFuturesTransfer: signedIn(async (params: object) =>
      (await pages()).openTransfer({ type: 'coinFuturesAccount', ...btc(params) }),
    ),

    // The searches end with what was picked, '' for all, or with nothing.
    spotSearch: signedIn(async (params: object) => {
      const { chooseSpotBalance } = await pickers()
      return found(await chooseSpotBalance(undefined, { hasAll: search(params).isOrderSearch }))
    }),
    crossSearch: signedIn(async (params: object) => {
      const { chooseMarginCoin } = await pickers()
      return found(await chooseMarginCoin({ hasAll: search(params).isOrderSearch }))
    }),
    isolatedSearch: signedIn(async (params: object) => {
      const { chooseMarginPair } = await pickers()
      const picked = await chooseMarginPair({ hasAll: search(params).isOrderSearch })
      const [cShowName = '', fShowName = ''] = picked?.name.split('/') ?? []
      return picked && { cShowName, fShowName, model: picked.model }
    }),

    financeHomePage: async (params: object) => {
      const { navigateToFinancePage } = await tabs()
      navigateToFinancePage(homePage(params).pageTypeIndex)
      return true
    },
    financeFuturesPage: async () => {
      const { navigateToFinancePage } = await tabs()
      navigateToFinancePage(3)
      return true
    },
  }

  override setupProvider(): void {
    followCurrencyData()
  }
}

const found = (picked?: { name: string; model?: object }) => picked && { coinName: picked.name, model: picked.model }
