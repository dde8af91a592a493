import type { PermissionAnswers } from 'platform/permissions'
import { commonLocalized } from '../common/commonLocalized'
import { CommonToast } from '../widgets/CommonToast'

export const PermissionUtils = {
  /** Tells the user which permissions were refused, if any. */
  showPermission(answers: PermissionAnswers): void {
    const refused = (['storage', 'camera', 'microphone'] as const).filter(
      (one) => answers[one] !== undefined && answers[one] !== 'granted',
    )
    const key = `permiss_${refused.join('_')}_refuse`
    if (refused.length) CommonToast.show(commonLocalized(key as 'permiss_camera_refuse'))
  },
}
