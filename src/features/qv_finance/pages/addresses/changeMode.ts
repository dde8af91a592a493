import { askSecurity } from 'qv_common/mixin/askSecurity'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { requestSetUpWhiteAddressMode } from '../../calls/withdrawal'

/** Turning the white list on takes one code, turning it off all that a withdrawal takes. */
export async function changeMode(isOn: boolean): Promise<void> {
  const user = QVUserInfoManager.sharedInstance.user
  const needDynamic = user.googleAuth !== '1'
  const proofs = await askSecurity('1101', { isWithdraw: !isOn, needPwd: false, needDynamic })
  if (!proofs || !(await requestSetUpWhiteAddressMode(isOn, proofs))) return
  const current = QVUserInfoManager.sharedInstance.userInfo
  if (current?.userId === user.userId && current)
    await QVUserInfoManager.sharedInstance.updateUserInfo({ ...current, addressWhiteMode: String(isOn) })
}
