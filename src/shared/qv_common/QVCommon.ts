import { channel } from 'platform/channels'
import { text } from 'platform/read'
import { fromLinks, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QvStatistics } from 'qv_statistics/QvStatistics'
import { QVUserInfo } from './model/QVUserInfo'
import { pushWebPage } from './widgets/pushWebPage'

const host = channel('qv_common')

/** The shared package as the others see it, and its channel to the native host. */
export class QVCommon extends QVFeatureModule {
  readonly moduleName = 'qv_common'
  override readonly dbSchemes = [QVUserInfo]

  override readonly interfaces = {
    gotoWebView: fromLinks((url: unknown): void => void pushWebPage(text(url)), 'url'),
    statisticsPageStart: (name: string): void => void (name && QvStatistics.pageStart(name)),
    statisticsPageEnd: (name: string): void => void (name && QvStatistics.pageEnd(name)),
    saveImageToGallery: async ({ imageBytes }: { imageBytes?: Uint8Array }) =>
      (await import('./utils/ImagePickerUtils')).ImagePickerUtils.saveImageToGallery(imageBytes),
  }

  /** The system's share sheet for a picture: a saved file on Android, bytes on iOS. */
  static async callSysShare(filePath: string): Promise<void> {
    await host.invoke('callSysShare', { filePath })
  }
  static async callIOSSysShare(imageBytes: Uint8Array | undefined): Promise<void> {
    await host.invoke('callIOSSysShare', { imageBytes })
  }
  /** Sends the client to the background. */
  static async backToDesktop(): Promise<void> {
    await host.invoke('backToDesktop')
  }
  static getDeviceId = async (): Promise<string> => (await host.invoke<string>('getDeviceId')) ?? ''
}
