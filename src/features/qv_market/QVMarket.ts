import { oneOf, or, record } from 'platform/read'
import { type Language, Localized } from 'qv_localizable/Localized'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVPlatformSetModelEx } from 'qv_trade_base/utils/database_api'
import { createElement } from 'react'
import { openOptionalEditPage, openSearchMarketPage } from './openPages'

const editPage = record({ tradeType: or(oneOf('spot', 'futures'), undefined) })

/** The market lists as the other modules see them. */
export class QVMarket extends QVFeatureModule {
  readonly moduleName = 'qv_market'

  override readonly interfaces = {
    /** Small cards of a few spot markets, for the home tab. */
    renderHomeSimpleMarketList: async (markets: readonly { currencyType: string; exchangeType: string }[]) =>
      createElement((await import('./pages/home/QVHomeSimpleMarketList')).QVHomeSimpleMarketList, { markets }),
    /** The block of markets on the home tab. */
    renderMarketRankingList: async () =>
      createElement((await import('./pages/home/QVHomeMarketRankingList')).QVHomeMarketRankingList),
    goToSearchMarketPage: () => openSearchMarketPage(),
    getAllPlatformSet: () => QVPlatformSetModelEx.getAllPlatformSet(),
    /** What a coin is called; without a name it has that of its code. */
    async getPlatformSet(currency: string, language: Language = Localized.language): Promise<string> {
      const names = await QVPlatformSetModelEx.getPlatformSet(currency)
      return (language === 'zh' ? names?.currencyCName : names?.currencyEName) || currency
    },
  }

  override readonly pages = {
    OptionalEditPage: (params: object) => openOptionalEditPage(editPage(params)),
  }
}
