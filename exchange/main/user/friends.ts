import type { Method } from '../../call'
import { Refused } from '../../world/Refused'

/** Whom somebody wants to talk with, by the name that the other one signs in with: "+86 13800000002" or an address. */
export const getFriendUserInfo: Method = ({ world, user, need }) => {
  // Strangers learn nothing of people.
  void user
  const name = need('friendUserName')
  const [country, phone] = name.split(' ')
  const found =
    world.people.find(name) ??
    world.people.all.find(({ countryCode, mobileNumber }) => countryCode === country && mobileNumber === phone)
  if (!found) throw new Refused('3004', { zh: '用户不存在', en: 'Nobody has this name' })
  const { userId, headUrl, nickName } = found
  return {
    friendUserAvatarName: headUrl,
    friendSourceUserUid: Number(userId),
    friendUserNickname: nickName,
    friendUserName: name,
  }
}
