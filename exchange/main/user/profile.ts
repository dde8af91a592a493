import type { Method } from '../../call'
import { address } from '../../shared/addresses'
import { Refused } from '../../world/Refused'

/** A name that others see in place of the log-in. It can be chosen once, and only one user can have it. */
export const setNickName: Method = (call) => {
  const { user, world } = call
  const nickName = call.need('nickName')
  if (user.nickName) throw new Refused('2021', { zh: '昵称设置后不能修改', en: 'Your nickname is set already' })
  if (!nickName.trim() || [...nickName].length > 20)
    throw new Refused('2022', { zh: '昵称为1到20个字符', en: 'A nickname has 1 to 20 characters' })
  if (world.people.all.some((other) => other.nickName.toLowerCase() === nickName.toLowerCase()))
    throw new Refused('2023', { zh: '该昵称已被使用', en: 'Somebody else has this nickname' })
  user.nickName = nickName
  call.message = { zh: '昵称已设置', en: 'Nickname saved' }
}

/** An avatar, which has been uploaded before. */
export const saveHeadPic: Method = ({ user, world, need }) => {
  const headPic = need('headPic')
  const folder = address('img1', '/files/')
  if (!headPic.startsWith(folder) || !world.files.has(headPic.slice(folder.length)))
    throw new Refused('2001', { zh: '请重新上传图片', en: 'Upload the picture again' })
  user.headUrl = headPic
}

/** What the exchange knows of the signed-in user as a person. */
export const getUserDetail: Method = ({ user }) => ({
  userId: Number(user.userId),
  realAuth: user.verification,
  mobileStatus: user.mobileNumber ? 2 : 0,
  userName: user.userName,
  nickName: user.nickName,
  realName: user.identity.realName,
  headUrl: user.headUrl,
  email: user.email,
  mobile: user.mobileNumber,
  cardId: '',
  addTimeShow: '',
  memo: '',
})
