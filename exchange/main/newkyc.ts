import type { Method } from '../call'
import { Refused } from '../world/Refused'
import { isVerified } from '../world/users'

/** Hands in a user's identity. People look at the photos before it counts; `control` plays them. */
export const kycRequest: Method = (call) => {
  const { world, user, need, values } = call
  if (isVerified(user) || user.verification === 1)
    throw new Refused('2014', { zh: '您已提交过认证', en: 'Your identity is known or under review' })
  const [frontalImg, backImg] = [need('frontalImg'), values.backImg ?? '']
  for (const photo of [frontalImg, backImg])
    if (photo && !world.files.has(photo.replace('/files/', '')))
      throw new Refused('2001', { zh: '请重新上传照片', en: 'Take the photos again' })
  user.identity = {
    realName: need('realName'),
    country: need('country'),
    countryCode: need('countryCode'),
    cardType: need('cardType', '0', '3', '4'),
    cardId: need('doucumentNumber'),
    frontalImg,
    backImg,
    failReason: '',
  }
  user.verification = 1
  call.message = { zh: '资料已提交，请等待审核', en: 'Sent. We will check it soon.' }
}
