import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

export class QVCommunity extends QVFeatureModule {
  readonly moduleName = 'qv_community'
  /** Opens a further native screen; start-up sets it. */
  static openRoute?: (route: string, params: string) => void

  override readonly interfaces = {
    CommunityNewsDetail: async (item: unknown) => {
      const { CommunityMessageNewsDetailView } = await import('./pages/CommunityMessageNewsDetailView')
      return <CommunityMessageNewsDetailView item={item} />
    },
    showCommunityNewsDetail: (params: string): void => QVCommunity.openRoute?.('CommunityNewsDetail', params),
    showNetworkConfig: (): void => QVCommunity.openRoute?.('NetworkConfig', ''),
  }
}
