import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { images as common } from 'qv_common/assets/images'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { isVerified } from '../model/KYCAuthResult'
import { languageText } from '../utils/languages'
import { maskAccount } from '../utils/mask'
import { openVerification } from '../utils/verification'
import { openAccountPage, openLanguagePage, openSafeCenterPage, openSettingPage } from './openPages'

class QVUserCenterPageState extends BasePageState {
  readonly routeName = 'QVUserCenterPage'
  readonly session = QVUserInfoManager.sharedInstance
  showAccount = false

  override initState(): void {
    // What the exchange has found out since the sign-in, such as a verified identity.
    if (this.session.isLogin) void this.session.requestUserInfo()
  }

  get account(): string {
    const { email, userName } = this.session.userInfo ?? {}
    const account = email || userName || ''
    return this.showAccount ? account : maskAccount(account)
  }

  turnEye(): void {
    this.showAccount = !this.showAccount
  }
}

/** A web page of the exchange, whose address its configuration holds. */
function openHelp(key: 'onlineServiceUrl' | 'helpUrl', title: string): void {
  const url = defaultQVCacheManager.getData(key)
  void pushWebPage(`${url}?lan=${Localized.lanShortNameService}`, { title })
}

/** The user's account, and the way to all settings. */
export const QVUserCenterPage = page(
  () => new QVUserCenterPageState(),
  (page) => (
    <CommonPage useLargeTitle={false} actions={<Actions />}>
      {page.session.isLogin ? <Account page={page} /> : <Guest />}
      <Menu isSignedIn={page.session.isLogin} />
    </CommonPage>
  ),
)

const Actions = observer(() => {
  const isDark = ThemeManager.style === 'dark'
  const [Theme, Service] = [
    images[isDark ? 'icon_theme_sun.png' : 'icon_theme_dark.png'],
    images['icon_artificial_service.png'],
  ]
  return (
    <>
      <AppBarButton
        aria-label={localized('switch_theme')}
        onClick={() => ThemeManager.changeTheme(isDark ? 'light' : 'dark')}
      >
        <Theme className="size-24" strokeWidth={1.5} />
      </AppBarButton>
      <AppBarButton
        aria-label={localized('custom_service')}
        onClick={() => openHelp('onlineServiceUrl', localized('custom_service'))}
      >
        <Service className="size-24" strokeWidth={1.5} />
      </AppBarButton>
    </>
  )
})

const Arrow = common['icon_right_arrow_big.png']
const title = 'flex min-h-44 min-w-0 items-center gap-4 text-left font-medium text-20 text-white01'

const Guest = observer(() => (
  <button
    type="button"
    className={`${title} my-16`}
    onClick={() => void QVModuleService.pushPage('qv_login', 'LoginPage')}
  >
    {localized('login_hint')}
    <Arrow className="size-20" />
  </button>
))

const Badge = images['icon_state_verified.png']

const Account = observer(({ page }: { page: QVUserCenterPageState }) => {
  const { identityAuthStatus, isQVTalent } = page.session.userInfo ?? {}
  const verified = isVerified(identityAuthStatus)
  const Eye = common[page.showAccount ? 'icon_obscure_close.png' : 'icon_obscure.png']
  return (
    <section className="py-12">
      <div className="flex items-center">
        <button type="button" className={title} onClick={() => void openAccountPage()}>
          <span className="truncate">{page.account}</span>
          <Arrow className="size-20 shrink-0" />
        </button>
        <button
          type="button"
          aria-label={localized(page.showAccount ? 'hide_account' : 'show_account')}
          className="grid size-44 shrink-0 place-items-center text-gray02"
          onClick={() => page.turnEye()}
        >
          <Eye className="size-20" />
        </button>
      </div>
      <div className="flex gap-8">
        <button
          type="button"
          className={`relative flex h-24 items-center gap-4 rounded-4 px-8 text-12 after:absolute after:-inset-10 ${verified ? 'bg-green/15 text-green' : 'bg-dark04 text-white02'}`}
          onClick={() => void openVerification({ isPreReviewPassed: true })}
        >
          <Badge className="size-14" />
          {localized(verified ? 'verified' : 'realname_certification')}
        </button>
        {isQVTalent === '1' && (
          <span className="flex h-24 items-center rounded-4 bg-yellow/15 px-8 text-12 text-yellow">
            {localized('qv_doyen')}
          </span>
        )}
      </div>
    </section>
  )
})

const open = (module: string, name: string) => () => void QVModuleService.pushPage(module, name)

const Menu = observer(({ isSignedIn }: { isSignedIn: boolean }) => (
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
        <ListRow
          icon={images['icon_user_security.png']}
          title={localized('safe_center')}
          onTap={() => void openSafeCenterPage()}
        />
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
      onTap={() => openHelp('helpUrl', localized('help_center'))}
    />
  </nav>
))
