import type { Method } from '../../call'
import { checkCodes, checkFundPassword, checkPassword } from '../../shared/passwords'
import { Refused } from '../../world/Refused'

/** Another log-in password ("1"), or a fund password ("2"), which needs no old one the first time. */
export const resetPwd: Method = (call) => {
  const { world, user, values, device } = call
  const { newPassword = '', oldPassword = '' } = values
  const isLogin = call.need('type', '1', '2') === '1'
  if (isLogin && oldPassword !== user.loginPassword)
    throw new Refused('2012', { zh: '当前密码错误', en: 'The current password is wrong' })
  if (!isLogin && user.fundPassword) checkFundPassword(user, oldPassword)
  if (isLogin) checkPassword(newPassword)
  else if (!/^\d{6}$/.test(newPassword))
    throw new Refused('2006', { zh: '资金密码必须是6位数字', en: 'A fund password has six digits' })
  checkCodes(world, user, values)
  if (isLogin) world.people.changePassword(user, newPassword, device)
  else user.fundPassword = newPassword
  call.message = isLogin
    ? { zh: '登录密码已更改，其他设备已退出登录', en: 'Password changed. Other devices are signed out.' }
    : { zh: '资金密码已设置', en: 'Fund password saved' }
}

/** What trades ("2") and withdrawals ("3") ask for. */
export const changeAuth: Method = (call) => {
  const { world, user, values, need } = call
  if (need('category', '2', '3') === '2') {
    const mode = need('type', '1', '2', '3')
    checkFundPassword(user, values.safePwd)
    user.tradeAuthenType = mode
  } else {
    const mode = need('type', '2', '3')
    if (!user.fundPassword || !user.googleSecret)
      throw new Refused('2013', {
        zh: '请先设置资金密码和谷歌验证',
        en: 'Set a fund password and an authenticator first',
      })
    checkCodes(world, user, values)
    user.withdrawAuthenType = mode
  }
  call.message = { zh: '验证方式已更改', en: 'Verification changed' }
}
