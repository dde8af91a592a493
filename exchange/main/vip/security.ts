import type { Call, Method } from '../../call'
import { checkCodes, checkFundPassword, checkPassword } from '../../shared/passwords'
import { day } from '../../world/Clock'
import { Refused } from '../../world/Refused'

/** Another log-in password ("1"), or a fund password ("2"), which needs no old one the first time. */
export const resetPwd: Method = (call) => {
  if (call.need('type', '1', '2') === '1') changeLoginPassword(call)
  else setFundPassword(call)
}

function changeLoginPassword(call: Call): void {
  const { world, user, values, device } = call
  if (values.oldPassword !== user.loginPassword)
    throw new Refused('2012', { zh: '当前密码错误', en: 'The current password is wrong' })
  const password = checkPassword(values.newPassword)
  checkCodes(world, user, values)
  world.people.changePassword(user, password, device)
  call.message = { zh: '登录密码已更改，其他设备已退出登录', en: 'Password changed. Other devices are signed out.' }
}

function setFundPassword(call: Call): void {
  const { world, user, values } = call
  const isChange = user.fundPassword !== ''
  if (isChange) checkFundPassword(user, values.oldPassword)
  if (!/^\d{6}$/.test(values.newPassword ?? ''))
    throw new Refused('2006', { zh: '资金密码必须是6位数字', en: 'A fund password has six digits' })
  checkCodes(world, user, values)
  if (isChange && world.now() - (user.fundPasswordChanged ?? 0) < day)
    throw new Refused('2015', { zh: '资金密码每天只能修改一次', en: 'The fund password can be changed once a day' })
  user.fundPassword = values.newPassword ?? ''
  // A withdrawal asks for it from now on; a code by e-mail alone was the best that there was.
  if (user.withdrawAuthenType === '0') user.withdrawAuthenType = '1'
  if (isChange) user.fundPasswordChanged = world.now()
  call.message = { zh: '资金密码已设置', en: 'Fund password saved' }
}

/** What trades ("2") and withdrawals ("3") ask for. */
export const changeAuth: Method = (call) => {
  const { world, user, values, need } = call
  const isTrade = need('category', '2', '3') === '2'
  const mode = need('type')
  if (!(isTrade ? ['1', '2', '3'] : ['2', '3']).includes(mode))
    throw new Refused('2016', { zh: '请先选择验证方式', en: 'Choose one of the ways first' })
  if (isTrade) {
    checkFundPassword(user, values.safePwd)
    user.tradeAuthenType = mode
  } else {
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
