import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import type { KLineDataPresenterInterface } from 'qv_trade_base/kline/KLineSource'

/** The second contract as the other modules see it. */
export class QvDiff extends QVFeatureModule {
  readonly moduleName = 'qv_diff'

  override readonly interfaces = {
    /** What the chart page shows its markets with. */
    getKLineDataPresenterInterface: (): KLineDataPresenterInterface => ({
      family: 'diff',
      open: async (currency, exchange) => (await import('./data/diffMarkets')).openDiffMarket(currency, exchange),
    }),
  }

  override async setupProvider(): Promise<void> {
    await (await import('./common/QvDiffProvider')).QvDiffProvider.shareInstance.setup()
  }
}
