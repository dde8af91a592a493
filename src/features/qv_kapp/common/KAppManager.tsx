import { files, supportDirectory } from 'platform/files'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { FileUtils } from 'qv_common/utils/FileUtils'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVLoading } from 'qv_common/widgets/QVLoading'
import { KAppDetail } from '../model/KAppDetail'
import { localized } from './localized'

const folderOf = (appId: number) => `${supportDirectory}/KAPP/kapp_${appId}`
const versionKey = (appId: number) => `kappId_${appId}_versionNo`
const installing = new Set<number>()

async function isInstalled({ appId, lastVersionNo }: KAppDetail): Promise<boolean> {
  if (defaultQVCacheManager.getData(versionKey(appId), 0) !== lastVersionNo) return false
  return (await files.open(`${folderOf(appId)}/index.html`)) !== undefined
}

/** Ends with what went wrong, or with nothing. */
async function install({ appId, downloadUrl, lastVersionNo }: KAppDetail) {
  if (!downloadUrl) return '下载链接为空'
  const folder = folderOf(appId)
  const archive = `${folder}/kapp.zip`
  await files.remove(folder)
  if (!(await General.doDownload(downloadUrl, archive, { showError: false }))) return '下载失败'
  QVLoading.show(`${localized('正在安装')}...`)
  try {
    await FileUtils.unzip(archive, folder)
    defaultQVCacheManager.saveData(versionKey(appId), lastVersionNo)
  } catch (error) {
    console.warn(`Mini-app ${appId} could not be unpacked. ${error}`)
    // Or the next start would run what is there.
    await files.remove(folder)
    return '安装失败'
  } finally {
    await files.remove(archive)
    QVLoading.dismiss()
  }
}

/** Opens a mini-app, after installing it if it is new or another version. */
export async function openKAppById(appId: string): Promise<void> {
  const shown = { showLoading: true, showErrorToast: true }
  const detail = await General.ask('vip', 'kappDetail', { appId }, KAppDetail, shown)
  if (!detail || installing.has(detail.appId)) return
  installing.add(detail.appId)
  try {
    const problem = (await isInstalled(detail)) ? undefined : await install(detail)
    if (problem) return CommonToast.show(localized(problem))
    const address = await files.serve(folderOf(detail.appId))
    void pushPage('KAppWebView', async () => {
      const { KAppWebView } = await import('../page/KAppWebView')
      return <KAppWebView detail={detail} address={address} />
    })
  } finally {
    installing.delete(detail.appId)
  }
}
