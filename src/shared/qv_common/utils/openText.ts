import { when } from 'mobx'
import { device } from 'platform/device'
import { observed } from 'platform/PageState'
import { commonLocalized } from '../common/commonLocalized'
import { stillHere } from '../navigator/QVNavigator'
import { CommonToast } from '../widgets/CommonToast'
import { ScanUtils } from './ScanUtils'

/** Whether the exchange forces no update on the user. Only the home screen asks for one. */
export const updates = observed({ allowUse: device.startRoute !== '/' })

/** Opens what a link or a scanned code is for, once it is known that no update has to come first. */
export async function openText(text: string): Promise<void> {
  const isHere = stillHere()
  await when(() => updates.allowUse)
  if (isHere()) ScanUtils.analysis(text)
  else CommonToast.show(commonLocalized('link_late'))
}
