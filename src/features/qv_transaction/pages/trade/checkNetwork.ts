import { isOnline } from 'platform/network'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { localized } from '../../assets/localized'

/** Says so when the device has no network. */
export function checkNetwork(): void {
  if (isOnline()) return
  void QVCommonHintDialog.show({
    content: localized('network_error_please_reconnect'),
    barrierDismissible: false,
    actionList: [QVCommonHintAction.sure(localized('确认'))],
  })
}
