import { commonLocalized } from '../common/commonLocalized'
import { ImagePickerUtils, readable } from '../utils/ImagePickerUtils'
import { QVActionDialog } from './QVActionDialog'

/** A chosen picture in two sizes. */
export interface PickedImage {
  larger: File
  smaller: File
}

const uploadLimit = 204_800

const openCamera = (isNeedTailor: boolean): Promise<PickedImage | undefined> =>
  ImagePickerUtils.getImageFromCamera(
    async ({ path }) => {
      const larger = await ImagePickerUtils.getCompressionImg(path, 80)
      let smaller = await ImagePickerUtils.getCompressionImg(path, 30)
      for (let quality = 70; quality > 0 && smaller.size > uploadLimit; quality -= 10)
        smaller = await ImagePickerUtils.getCompressionImg(path, quality)
      return { larger, smaller }
    },
    { isNeedTailor },
  )

async function openGallery(isNeedTailor: boolean): Promise<PickedImage | undefined> {
  const picture = await ImagePickerUtils.getImageFromGallery({ isNeedTailor })
  return (
    picture && {
      larger: await ImagePickerUtils.getCompressionImg(picture.path, 60),
      smaller: await ImagePickerUtils.getCompressionImg(picture.path, 20),
    }
  )
}

export const ImagePickerHandler = {
  /**
   * Asks for a photo or a picture of the album; nothing when the user turns away, or hears that it can't be read. With
   * `isNeedTailor` it can be cut to size.
   */
  async showDialog({ isNeedTailor = false } = {}): Promise<PickedImage | undefined> {
    const choice = await QVActionDialog.show([
      { identify: 'camera', text: commonLocalized('camera') },
      { identify: 'gallery', text: commonLocalized('choose_from_album') },
    ])
    if (choice === 'camera') return readable(() => openCamera(isNeedTailor))
    if (choice === 'gallery') return readable(() => openGallery(isNeedTailor))
  },
}
