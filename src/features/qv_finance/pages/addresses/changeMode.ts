import { askSecurity } from 'qv_common/mixin/askSecurity'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { requestSetUpWhiteAddressMode } from '../../calls/withdrawal'

/** Turning the white list on takes one code, turning it off all that a withdrawal takes. */
export async function changeMode(isOn: boolean): Promise<void> {
  const session = QVUserInfoManager.sharedInstance
  const { user } = session
  const needDynamic = user.googleAuth !== '1'
  const proofs = await askSecurity('1101', { isWithdraw: !isOn, needPwd: false, needDynamic })
  if (!proofs) return
  // It may have been turned without an answer, and then each further try is refused.
  if (!(await requestSetUpWhiteAddressMode(isOn, proofs))) return session.requestUserInfo()
  const current = session.userInfo
  if (current?.userId === user.userId && current)
    await session.updateUserInfo({ ...current, addressWhiteMode: String(isOn) })
}
