import { QVModuleService } from 'qv_module_service/QVModuleService'
import { commonLocalized } from '../common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from '../dialog/QVCommonHintDialog'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { pushPage, QVNavigator, stillHere } from '../navigator/QVNavigator'
import { withLoading } from '../network/withLoading'
import type { SecurityValidation } from '../widgets/CommonSecurityValidation'
import {
  checksToPass,
  type EWithdrawalValidationType,
  missingChecks,
  type NeededChecks,
  validationText,
} from './EWithdrawalValidationType'

const user = () => QVUserInfoManager.sharedInstance.user

const pages = {
  password: ['PassWordPage', { passwordType: 'payPasswordSet' }],
  google: ['showQVUserCenterGoogleAuthPage', {}],
  dynamicCode: ['SafeAuth', { authType: 'email' }],
} as const

/** Every check that a withdrawal takes is set up. */
export const checkWithdrawalValidationIsEnabledMixin = (): boolean => missingChecks(user()).length === 0

/** Names the missing checks and leads to the page that sets the last of them up, until none is missing. Cancel closes `popCount` pages, the dialog among them. */
export async function openJumpToVerifyDialogMixin(popCount: number): Promise<void> {
  const isHere = stillHere()
  // They may have been set up on another device.
  if (missingChecks(user()).length) await withLoading(true, () => QVUserInfoManager.sharedInstance.requestUserInfo())
  const missing = missingChecks(user())
  const last = missing.at(-1)
  if (!last || !isHere()) return
  const names = missing.map(validationText).join(commonLocalized('、'))
  const result = await QVCommonHintDialog.showWithIcon(commonLocalized('您尚未设置', { $names: names }), {
    barrierDismissible: false,
    actionList: [
      QVCommonHintAction.cancel({ onTap: () => QVNavigator.popMultistage(popCount, {}) }),
      QVCommonHintAction.sure(commonLocalized('去设置'), {
        onTap: async (close) => {
          if (!(await jumpQVUserCenterSafeCenterPage(last))) return
          close(true)
          void openJumpToVerifyDialogMixin(popCount)
        },
      }),
    ],
  })
  // The phone's back has closed the dialog alone.
  if (result === undefined && isHere()) QVNavigator.popMultistage(popCount - 1, {})
}

/** Opens the page that sets a check up. */
export function jumpQVUserCenterSafeCenterPage(type: EWithdrawalValidationType): Promise<unknown> | undefined {
  const [name, params] = pages[type]
  return QVModuleService.pushPage('qv_usercenter', name, params)
}

interface Options extends Partial<NeededChecks> {
  sendCodeCurrency?: string
}

/** Asks the user for the checks, and ends with what was entered or with nothing. */
export function goToWithdrawalValidationPageMixinFn(
  sendCodeType: string,
  isWithdraw: boolean,
  { sendCodeCurrency, ...wanted }: Options = {},
): Promise<SecurityValidation | undefined> {
  const checks = checksToPass(user(), isWithdraw, wanted)
  return pushPage<SecurityValidation>('CommonSecurityValidation', async (close) => {
    const { CommonSecurityValidation } = await import('../widgets/CommonSecurityValidation')
    return (
      <CommonSecurityValidation
        {...checks}
        sendCodeType={sendCodeType}
        sendCodeCurrency={sendCodeCurrency}
        onDone={close}
      />
    )
  })
}
