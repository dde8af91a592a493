import { channel } from 'platform/channels'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import type { QVCommon } from 'qv_common/QVCommon'
import { Localized } from 'qv_localizable/Localized'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { ThemeManager } from 'qv_theme/ThemeManager'

const host = channel('qv_share')

/** The native share sheet. */
export class QvShare extends QVFeatureModule {
  readonly moduleName = 'qv_share'

  override readonly interfaces = { showQVShare: QvShare.showQVShare }

  override async setup(): Promise<void> {
    await super.setup()
    const chat = () => QVModuleService.use<QVParley>('qv_parley')
    host.handle('parleyShortLink', ({ originUrl }) => chat()?.parleyShortLink(originUrl))
    host.handle('shareLinkToChat', (link) => chat()?.shareLinkToChat(link))
    host.handle('shareImageToChat', async ({ imageBytes }) => chat()?.shareImageToChat(undefined, imageBytes))
    host.handle(
      'saveImage',
      async (image) => void (await QVModuleService.use<QVCommon>('qv_common')?.saveImageToGallery(image)),
    )
  }

  static setLanguage(): void {
    host.tell('setLanguage', { language: Localized.nativeLocalString })
  }

  static setTheme(): void {
    host.tell('setTheme', { themeStyle: ThemeManager.style === 'dark' ? 1 : 0 })
  }

  private static showQVShare(map?: { shareInfo?: object }): void {
    QvShare.setLanguage()
    QvShare.setTheme()
    if (map && typeof map.shareInfo !== 'object') throw new TypeError('shareInfo is no map')
    const enableDomain = defaultQVCacheManager.getData('visitBaseDomain', '')
    host.tell('showQVShare', map && { ...map, shareInfo: { ...map.shareInfo, enableDomain } })
  }
}
