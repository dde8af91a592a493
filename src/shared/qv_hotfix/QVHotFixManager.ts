import { files, supportDirectory } from 'platform/files'
import { at, or, record, textOrEmpty, whole } from 'platform/read'
import { settings } from 'platform/settings'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { General } from 'qv_common/network/General'
import { type Say, withLoading } from 'qv_common/network/withLoading'
import { FileUtils } from 'qv_common/utils/FileUtils'
import { isSigned } from 'qv_common/utils/isSigned'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVNetwork } from 'qv_network/QVNetwork'
import { localized } from './common/localized'
import { QvHotfix } from './QvHotfix'

const HotFixInfo = record({
  /** 1 installs at once, 2 asks, 3 insists; anything else is no offer. */
  updateType: or(whole, 0),
  latestVersion: textOrEmpty,
  fileDownloadUrl: textOrEmpty,
  /** The publisher's signature of the version, a line feed and the package. */
  signature: textOrEmpty,
})
type HotFixInfo = ReturnType<typeof HotFixInfo>

const HotFixReply = record({ offer: at('datas', or(HotFixInfo, undefined)) })

/** A failure that the user is told in these words. */
class InstallError extends Error {}

async function askService(featureVersion: string): Promise<HotFixInfo | undefined> {
  const url = `${settings.hotFixService}/appbase/checkFeatureHotFix`
  return HotFixReply(await QVNetwork.request(url, { featureVersion, newAppFlag: '1' })).offer
}

/** Newer builds of the client's own code, which the native host runs from its next start on. */
export const QVHotFixManager = {
  hotFixRootPath: (version: string): string => `${supportDirectory}/hotfix/v_${version}`,

  /** Asks whether there is a newer build, and installs it as the offer says. Nothing of the check itself is shown. */
  async checkHotFix(): Promise<void> {
    const offer = await askService(await QvHotfix.getFeatureHotfixVersion()).catch(() => undefined)
    if (offer?.updateType === 1) await QVHotFixManager.startDownloadZip(offer, { showLoading: false })
    if (offer?.updateType !== 2 && offer?.updateType !== 3) return
    const install = QVCommonHintAction.sure(localized('立即更新'), { onTap: (close) => close(true) })
    const forced = offer.updateType === 3
    const agreed = await QVCommonHintDialog.show<boolean>({
      title: localized('问题修复及性能提升'),
      actionList: forced ? [install] : [install, QVCommonHintAction.cancel()],
      barrierDismissible: !forced,
      staysOnBack: forced,
      holds: forced,
    })
    if (agreed) await QVHotFixManager.startDownloadZip(offer)
  },

  /** Installs a package, if its publisher has signed it. A silent install shows nothing, whatever happens. */
  async startDownloadZip(offer: HotFixInfo, { showLoading = true } = {}): Promise<void> {
    // The version names a folder that is emptied first, so it must not lead elsewhere.
    const root = /[\\/]/.test(offer.latestVersion) ? undefined : QVHotFixManager.hotFixRootPath(offer.latestVersion)
    try {
      if (!root) throw new Error(`${offer.latestVersion} is no version`)
      await withLoading(showLoading, (say) => install(offer, root, { showLoading, say }))
    } catch (error) {
      console.warn(`The hot fix was not installed. ${error}`)
      const message = error instanceof InstallError ? error.message : localized('安装失败')
      if (showLoading) CommonToast.show(message, { toastType: 'failed' })
    } finally {
      if (root) await files.remove(`${root}/hotfix.zip`)
    }
  },
}

async function install(
  { latestVersion, fileDownloadUrl, signature }: HotFixInfo,
  root: string,
  { showLoading, say }: { showLoading: boolean; say: Say },
): Promise<void> {
  const archive = `${root}/hotfix.zip`
  if (!fileDownloadUrl) throw new InstallError(localized('下载链接为空'))
  await files.remove(root)
  if (!(await General.doDownload(fileDownloadUrl, archive, { showLoading, showError: false })))
    throw new InstallError(localized('下载失败'))
  say(localized('正在安装'))
  const file = await files.open(archive)
  // An old build can't be passed off as a newer one.
  const signed = file && (await new Blob([`${latestVersion}\n`, file]).arrayBuffer())
  if (!signed || !(await isSigned(signed, signature, settings.hotFixPublicKey)))
    throw new Error('The signature is wrong')
  await FileUtils.unzip(archive, root)
  for (const name of ['lib_hotfix.so', 'hotfix-resource.zip'])
    if (!(await QvHotfix.copyToLibs(name, root))) throw new Error(`The host did not take ${name}`)
  await QvHotfix.setFeatureHotfixVersion(latestVersion)
}
