import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { files, type StoredFile } from 'platform/files'
import { requestPermissions } from 'platform/permissions'
import { commonLocalized } from '../common/commonLocalized'
import { CommonToast } from '../widgets/CommonToast'
import { LogUtil } from './LogUtil'
import { PermissionUtils } from './PermissionUtils'

const host = channel('qv_common')

/** Ends with the picture's path. */
async function pick(method: string, isNeedTailor: boolean): Promise<string | undefined> {
  if (device.isAndroid) {
    const answers = await requestPermissions('camera', 'storage')
    if (answers.camera !== 'granted' || answers.storage !== 'granted') {
      PermissionUtils.showPermission(answers)
      return
    }
  }
  return host.invoke<string>(method, { isNeedTailor })
}

async function open(path: string): Promise<StoredFile> {
  const picture = await files.open(path)
  if (!picture) throw new Error(`There is no picture at ${path}`)
  return picture
}

/** Gives a picture that was made for the client to `use`. Then it leaves the device, since it may show an ID. */
async function useUp<T>(path: string | undefined, use: (picture: StoredFile) => Promise<T>): Promise<T | undefined> {
  if (!path) return
  try {
    return await use(await open(path))
  } finally {
    await files.remove(path).catch((error) => console.error(`A picture stays on the device. ${error}`))
  }
}

/** Where the picture that `pick` lets the user choose can't be read, a toast says so, and none counts as chosen. */
export async function readable<T>(pick: () => Promise<T>): Promise<T | undefined> {
  try {
    return await pick()
  } catch (error) {
    LogUtil.e(`The picture could not be read: ${error}`)
    CommonToast.show(commonLocalized('picture_unreadable'), { toastType: 'failed' })
  }
}

/** Pictures by way of the native host. `isNeedTailor` lets the user cut them to size. */
export const ImagePickerUtils = {
  async getImageFromGallery({ isNeedTailor = false } = {}): Promise<StoredFile | undefined> {
    const path = await pick('getImageFromGallery', isNeedTailor)
    return path ? open(path) : undefined
  },

  /** Ends with what `use` makes of a new photo, whose file is there only as long as that takes. */
  getImageFromCamera: async <T>(use: (photo: StoredFile) => Promise<T>, { isNeedTailor = false } = {}) =>
    useUp(await pick('getImageFromCamera', isNeedTailor), use),

  /** A smaller copy, by a quality from 0 to 100. The client alone holds it. */
  async getCompressionImg(filePath: string, quality: number): Promise<File> {
    const copy = await useUp(
      await host.invoke<string>('getCompressionImg', { filePath, quality }),
      async (copy) => copy,
    )
    if (!copy) throw new Error(`The host has made no smaller copy of ${filePath}`)
    return copy
  },

  /** Ends with the path of the saved picture. */
  saveImageToGallery: (
    imageBytes: Uint8Array | undefined,
    { name, quality = 80 }: { name?: string; quality?: number } = {},
  ) => host.invoke<string>('saveImageToGallery', { imageBytes, name, quality }),
}
