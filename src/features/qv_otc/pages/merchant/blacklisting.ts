import type { Id } from 'platform/read'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { localized } from '../../assets/localized'
import { blockUser } from '../../calls/people'

/** Asks first, then keeps somebody from trading with the user, or lets them again. Ends with true when that is done. */
export async function blacklisting(userId: Id, isBlackUser = true): Promise<boolean> {
  const content = localized(isBlackUser ? '你确定要解除拉黑吗？' : '你确定要拉黑这个商家吗？')
  if (!(await QVCommonHintDialog.showDefaultWithIcon({ content }))) return false
  return !!(await blockUser(userId, !isBlackUser))
}
