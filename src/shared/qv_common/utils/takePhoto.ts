import { commonLocalized } from '../common/commonLocalized'
import { CommonToast } from '../widgets/CommonToast'
import { ImagePickerUtils, readable } from './ImagePickerUtils'

const megabyte = 1_048_576

/** A photo of a document, made small enough for the exchange; nothing when the user turns away or it stays too big. */
export async function takePhoto(): Promise<File | undefined> {
  const photo = await readable(() =>
    ImagePickerUtils.getImageFromCamera(({ path, size }) =>
      ImagePickerUtils.getCompressionImg(path, size > 7 * megabyte ? 70 : 80),
    ),
  )
  if (!photo || photo.size <= 5 * megabyte) return photo
  CommonToast.show(commonLocalized('china_auth_pic_beyond_hint'))
}
