import { unzipSync } from 'fflate'
import { observable } from 'mobx'
import { files, supportDirectory } from 'platform/files'
import { recordsOf } from 'platform/read'
import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { withErrors, withLoading } from 'qv_common/network/withLoading'
import { FileUtils } from 'qv_common/utils/FileUtils'
import { isSigned } from 'qv_common/utils/isSigned'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../assets/localized'
import { KAppDetail } from '../model/KAppDetail'
import { openKAppWebView } from '../openPages'

const versionKey = (appId: string) => `kappId_${appId}_versionNo`
const opening = new Set<number>()
/** What is shown from the folders now, by mini-app. One that runs begins anew with another version. */
const shownDetails = observable.map<number, KAppDetail>([], { deep: false })

const asSent = recordsOf((one) => one)

/** Replaces what is installed, once all of the new package has proved to be good. */
async function unpack(archive: string, { appId, lastVersionNo, signature }: KAppDetail): Promise<void> {
  const file = await files.open(archive)
  if (!file) throw new Error('The package is gone')
  // Neither another mini-app's package nor an old one can take its place.
  const signed = await new Blob([`${appId}/${lastVersionNo}\n`, file]).arrayBuffer()
  if (!(await isSigned(signed, signature, settings.kappPublicKey))) throw new Error('The signature is wrong')
  const { 'index.html': page, ...others } = unzipSync(new Uint8Array(await file.arrayBuffer()))
  if (!page) throw new Error('The package has no index.html')
  const folder = KAppManager.kappDirPath(String(appId))
  await files.remove(folder)
  // With its page, which comes last, a mini-app counts as installed.
  await FileUtils.saveAll({ ...others, 'index.html': page }, folder)
}

type IsHere = ReturnType<typeof stillHere>

async function show(detail: KAppDetail, isHere: IsHere): Promise<void> {
  // The session may have ended while it was installed.
  const isWanted = () => QVUserInfoManager.sharedInstance.isLogin && isHere()
  if (!isWanted()) return
  const address = await files.serve(KAppManager.kappDirPath(String(detail.appId)))
  if (!isWanted()) return
  shownDetails.set(detail.appId, detail)
  void openKAppWebView({ detail, address })
}

/** Finds, installs and opens mini-apps. */
export const KAppManager = {
  kappRootPath: `${supportDirectory}/KAPP`,
  kappDirPath: (appId: string): string => `${KAppManager.kappRootPath}/kapp_${appId}`,

  shownDetail: (appId: number): KAppDetail | undefined => shownDetails.get(appId),

  /** Another version than the installed one is published, be it newer or older. */
  isVersionUpdate: (appId: string, versionNo: number): boolean =>
    defaultQVCacheManager.getData(versionKey(appId), 0) !== versionNo,

  isKAppAvailable: async (appId: string): Promise<boolean> =>
    (await files.open(`${KAppManager.kappDirPath(appId)}/index.html`)) !== undefined,

  /** All mini-apps, as the exchange sent them; none when it refuses. */
  getKappList: (): Promise<unknown[]> =>
    General.doRequest('vip', 'kappList', {}, asSent).then(
      ({ data }) => data,
      (error: QVNetworkError) => {
        if (error.isUnanswered) throw error
        return []
      },
    ),

  getKAppDetail: (appId: string): Promise<KAppDetail | undefined> =>
    General.ask('vip', 'kappDetail', { appId }, KAppDetail, withErrors),

  async openKAppById(appId: string, isHere = stillHere()): Promise<void> {
    const detail = await KAppManager.getKAppDetail(appId)
    if (detail && isHere()) await KAppManager.openKApp(detail, isHere)
  },

  /** Opens a mini-app, after installing it if it is new or another version. */
  async openKApp(detail: KAppDetail, isHere = stillHere()): Promise<void> {
    const { appId, lastVersionNo } = detail
    // A second tap would install into the same folder.
    if (opening.has(appId)) return
    opening.add(appId)
    try {
      const id = String(appId)
      if (!KAppManager.isVersionUpdate(id, lastVersionNo) && (await KAppManager.isKAppAvailable(id)))
        await show(detail, isHere)
      else await KAppManager.downloadKApp(detail, isHere)
    } catch (error) {
      console.warn(`Mini-app ${appId} was not shown. ${error}`)
      CommonToast.show(commonLocalized('page_failed'))
    } finally {
      opening.delete(appId)
    }
  },

  /** Installs a mini-app and opens it. Who has gone on meanwhile reads that it is ready. */
  downloadKApp: (detail: KAppDetail, isHere = stillHere()): Promise<void> =>
    withLoading(true, async (say) => {
      const { appId, downloadUrl, lastVersionNo } = detail
      if (!downloadUrl) return CommonToast.show(localized('下载链接为空'))
      const archive = `${KAppManager.kappDirPath(String(appId))}/kapp.zip`
      if (!(await General.doDownload(downloadUrl, archive, { showError: false })))
        return CommonToast.show(localized('下载失败'))
      say(`${localized('正在安装')}...`)
      try {
        await unpack(archive, detail)
      } catch (error) {
        console.warn(`Mini-app ${appId} was not installed. ${error}`)
        return CommonToast.show(localized('安装失败'))
      } finally {
        await files.remove(archive)
      }
      defaultQVCacheManager.saveData(versionKey(String(appId)), lastVersionNo)
      if (!isHere()) CommonToast.show(localized('安装完成', { $name: detail.name }))
      await show(detail, isHere)
    }),
}
