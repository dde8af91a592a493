import { askSecurity } from 'qv_common/mixin/askSecurity'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { changeUser } from 'qv_common/network/changeUser'

/** Turning the white list on takes one code, turning it off all that a withdrawal takes. */
export async function changeMode(isOn: boolean): Promise<void> {
  const needDynamic = QVUserInfoManager.sharedInstance.user.googleAuth !== '1'
  const proofs = await askSecurity('1101', { isWithdraw: !isOn, needPwd: false, needDynamic })
  const addressWhiteMode = String(isOn)
  const params = { whiteAddressMode: addressWhiteMode, ...proofs }
  if (proofs) await changeUser('coin', 'setupWhiteAddressMode', params, { addressWhiteMode })
}
