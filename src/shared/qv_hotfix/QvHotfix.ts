import { channel } from 'platform/channels'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'

const host = channel('qv_hotfix')

/** What the native host does for hot fixes: it runs the files that it has taken over from its next start on. */
export class QvHotfix extends QVFeatureModule {
  readonly moduleName = 'qv_hotfix'

  static getFeatureHotfixVersion = async (): Promise<string> =>
    (await host.invoke<string>('getFeatureHotfixVersion')) ?? ''

  static async setFeatureHotfixVersion(newVersion: string): Promise<void> {
    await host.invoke('setFeatureHotfixVersion', { newVersion })
  }

  static copyToLibs = (fileName: string, filePath: string): Promise<boolean | undefined> =>
    host.invoke('copyToLibs', { fileName, filePath })
}
