import { capturePng } from 'platform/capture'
import { requestPermissions } from 'platform/permissions'
import { commonLocalized } from '../common/commonLocalized'
import { CommonToast } from '../widgets/CommonToast'
import { ImagePickerUtils } from './ImagePickerUtils'
import { LogUtil } from './LogUtil'
import { PermissionUtils } from './PermissionUtils'

/** A view as a picture, or nothing when that fails. */
export async function captureView(view?: Element | null): Promise<Uint8Array | undefined> {
  try {
    return view instanceof HTMLElement ? await capturePng(view) : undefined
  } catch (error) {
    LogUtil.e(`The view could not be captured: ${error}`)
  }
}

export const tellUnsaved = () => CommonToast.show(commonLocalized('图片保存失败'), { toastType: 'failed' })

/** Saves a view to the gallery as a picture and ends with its path, or with nothing. `needToast` is about a success. */
export async function saveView(view?: Element | null, { needToast = true } = {}): Promise<string | undefined> {
  const answers = await requestPermissions('storage')
  if (answers.storage !== 'granted') {
    PermissionUtils.showPermission(answers)
    return
  }
  const bytes = await captureView(view)
  const saving = bytes && ImagePickerUtils.saveImageToGallery(bytes, { name: 'qv_share_pic', quality: 100 })
  const path = await saving?.catch((error) => LogUtil.e(`The picture could not be saved: ${error}`))
  if (!path) tellUnsaved()
  else if (needToast) CommonToast.show(commonLocalized('图片保存到相册'), { toastType: 'success' })
  return path || undefined
}
