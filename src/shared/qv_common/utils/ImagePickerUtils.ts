import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { files, type StoredFile } from 'platform/files'
import { requestPermissions } from 'platform/permissions'
import { PermissionUtils } from './PermissionUtils'

const host = channel('qv_common')

async function pick(method: string, isNeedTailor: boolean): Promise<StoredFile | undefined> {
  if (device.isAndroid) {
    const answers = await requestPermissions('camera', 'storage')
    if (answers.camera !== 'granted' || answers.storage !== 'granted') {
      PermissionUtils.showPermission(answers)
      return
    }
  }
  return open(await host.invoke<string>(method, { isNeedTailor }))
}

const open = (path: string | undefined) => (path ? files.open(path) : undefined)

/** Pictures by way of the native host. `isNeedTailor` lets the user cut them to size. */
export const ImagePickerUtils = {
  getImageFromGallery: ({ isNeedTailor = false } = {}) => pick('getImageFromGallery', isNeedTailor),
  getImageFromCamera: ({ isNeedTailor = false } = {}) => pick('getImageFromCamera', isNeedTailor),

  /** A smaller copy, by a quality from 0 to 100. */
  getCompressionImg: async (filePath: string, quality: number): Promise<StoredFile | undefined> =>
    open(await host.invoke<string>('getCompressionImg', { filePath, quality })),

  /** Ends with the path of the saved picture. */
  saveImageToGallery: (
    imageBytes: Uint8Array | undefined,
    { name, quality = 80 }: { name?: string; quality?: number } = {},
  ) => host.invoke<string>('saveImageToGallery', { imageBytes, name, quality }),
}
