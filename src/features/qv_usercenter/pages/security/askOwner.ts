import { type Biometric, biometrics } from 'platform/biometrics'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { localized } from '../../assets/localized'

/** Has the phone make sure that its owner holds it. */
export const askOwner = (kind: Biometric): Promise<boolean> =>
  biometrics.authenticate(kind, {
    reason: localized('设置指纹密码，需要验证您的指纹'),
    hint: localized(kind === 'face' ? '面容' : '指纹'),
    notRecognized: localized('指纹识别失败'),
    success: localized('指纹识别成功'),
    cancel: commonLocalized('cancel'),
    setUp: localized('请先录入指纹'),
    lockedOut: localized('请开启您的Touch ID'),
    settings: localized('setting'),
  })
