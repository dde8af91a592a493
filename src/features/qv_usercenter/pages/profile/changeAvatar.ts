import { commonLocalized } from 'qv_common/common/commonLocalized'
import { ImagePickerHandler } from 'qv_common/dialog/ImagePickerHandler'
import { currentUserId } from 'qv_common/model/currentUser'
import { changeUser } from 'qv_common/network/changeUser'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { CommonToast } from 'qv_common/widgets/CommonToast'

const uploadLimit = 5_242_880

/** Lets the user choose a picture and cut it to size, and makes it the avatar. */
export async function changeAvatar(): Promise<void> {
  const userId = currentUserId()
  const { larger, smaller } = (await ImagePickerHandler.showDialog({ isNeedTailor: true })) ?? {}
  if (!larger || !smaller) return
  const picture = [larger, smaller].find(({ size }) => size <= uploadLimit)
  if (picture) await saveAvatar(picture, userId)
  else CommonToast.show(commonLocalized('china_auth_pic_beyond_hint'))
}

/** A failure leaves the old avatar. So does another account that has been chosen meanwhile: the picture isn't its. */
export async function saveAvatar(picture: File, userId = currentUserId()): Promise<void> {
  if (currentUserId() !== userId) return
  const [uploaded] = (await uploadPictures([picture], { type: '4' })) ?? []
  if (uploaded)
    await changeUser('user', 'saveHeadPic', { headPic: uploaded.url }, { headUrl: uploaded.url }, { saysDone: false })
}
