import { signedIn } from 'qv_common/utils/signedIn'
import type { QVMarket } from 'qv_market/QVMarket'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { openRebatePage } from './openPages'

export class QVHome extends QVFeatureModule {
  readonly moduleName = 'qv_home'

  override readonly interfaces = {
    /** The first tab, with the markets that the market lists give for it. */
    renderHomePage: async () => {
      const [{ QVHomePage }, markets] = await Promise.all([
        import('./pages/home/QVHomePage'),
        QVModuleService.use<QVMarket>('qv_market')?.renderMarketRankingList(),
      ])
      return <QVHomePage markets={markets} />
    },
  }

  override readonly pages = {
    rebatePage: fromLinks(signedIn(() => openRebatePage())),
  }
}
