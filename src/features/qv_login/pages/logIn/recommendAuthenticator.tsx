import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

const Picture = images['icon_google_pop.png']

/** Offers to set up an authenticator app. */
export async function recommendAuthenticator(): Promise<void> {
  const wanted = await QVCommonHintDialog.show<boolean>({
    title: localized('str_google_auth_warning'),
    contentView: (
      <>
        <Picture className="mx-auto mb-12 h-120 w-180" />
        {localized('str_google_auth_warning_hint')}
      </>
    ),
    isRowAction: true,
    actionList: [
      { title: () => localized('str_google_auth_btn_not_set'), style: 'gray' },
      { title: () => localized('str_google_auth_btn_now_set'), style: 'theme', onTap: (close) => close(true) },
    ],
  })
  if (wanted) void QVModuleService.pages<QVUsercenter>('qv_usercenter')?.showQVUserCenterGoogleAuthPage()
}
