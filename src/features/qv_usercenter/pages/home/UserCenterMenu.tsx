import { observer } from 'mobx-react-lite'
import { device } from 'platform/device'
import { openServicePage } from 'qv_common/utils/servicePages'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVRedPacket } from 'qv_red_packet/QVRedPacket'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { languageText } from '../../model/languages'
import { openLanguagePage, openSafeCenterPage, openSettingPage, showShareApp } from '../../openPages'

const open = (module: string, name: string) => () => void QVModuleService.pushPage(module, name)

/** On Android the security centre has a native screen of its own. */
function openSecurity(): void {
  if (device.isIOS) void openSafeCenterPage()
  else
    QVModuleService.use<QVRedPacket>('qv_red_packet')?.moduleCallNewFeatureActivity(
      'showQVUserCenterSafeCenterPage',
      '',
    )
}

/** Where the user centre leads. */
export const UserCenterMenu = observer(({ isSignedIn }: { isSignedIn: boolean }) => (
  <nav>
    {isSignedIn && (
      <>
        <ListRow
          icon={images['icon_notify.png']}
          title={localized('notification')}
          onTap={open('qv_notice', 'QVNoticePage')}
        />
        <ListRow
          icon={images['icon_withdrawal_address.png']}
          title={localized('withdrawal_address')}
          onTap={open('qv_finance', 'withdrawalAddress')}
        />
        <ListRow
          icon={images['icon_payment_methods.png']}
          title={localized('payment')}
          onTap={open('qv_otc', 'OTCPaymentList')}
        />
        <ListRow icon={images['icon_user_security.png']} title={localized('safe_center')} onTap={openSecurity} />
        <ListLine />
      </>
    )}
    <ListRow icon={images['icon_user_setting.png']} title={localized('setting')} onTap={() => void openSettingPage()} />
    {!isSignedIn && (
      <ListRow
        icon={images['icon_user_language.png']}
        title={localized('language')}
        value={languageText(Localized.language)}
        onTap={() => void openLanguagePage()}
      />
    )}
    <ListRow
      icon={images['icon_help_support.png']}
      title={localized('help_center')}
      onTap={() => void openServicePage('helpUrl', localized('help_center'))}
    />
    <ListRow icon={images['icon_user_share.png']} title={localized('share_app')} onTap={() => void showShareApp()} />
  </nav>
))
