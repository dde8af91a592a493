import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { images as common } from 'qv_common/assets/images'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { openServicePage } from 'qv_common/utils/servicePages'
import { openLogin } from 'qv_common/utils/signedIn'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { openVerification } from '../../actions/verification'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { dressLivenessScreen } from '../../calls/nativeHost'
import { isVerified } from '../../model/KYCAuthResult'
import { maskAccount } from '../../model/mask'
import { openAccountPage } from '../../openPages'
import { UserCenterMenu } from './UserCenterMenu'

export class QVUserCenterPageState extends BasePageState {
  readonly routeName = 'QVUserCenterPage'
  readonly session = QVUserInfoManager.sharedInstance
  showAccount = false

  override initState(): void {
    // What the exchange has found out meanwhile, such as a verified identity.
    this.whileVisible(
      () => [this.session.isLogin],
      (isLogin) => void (isLogin && this.session.requestUserInfo()),
    )
  }

  get account(): string {
    const { email, userName } = this.session.user
    const account = email || userName || ''
    return this.showAccount ? account : maskAccount(account)
  }

  turnEye(): void {
    this.showAccount = !this.showAccount
  }
}

/** The user's account, and the way to all settings. */
export const QVUserCenterPage = page(
  () => new QVUserCenterPageState(),
  (page) => (
    <CommonPage useLargeTitle={false} actions={<Actions />}>
      <h1 className="sr-only">{localized('account')}</h1>
      {page.session.isLogin ? <Account page={page} /> : <Guest />}
      <UserCenterMenu isSignedIn={page.session.isLogin} />
    </CommonPage>
  ),
)

const Actions = observer(() => {
  const isDark = ThemeManager.style === 'dark'
  const Theme = images[isDark ? 'icon_theme_sun.png' : 'icon_theme_dark.png']
  const Service = images['icon_artificial_service.png']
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
        onClick={() => void openServicePage('onlineServiceUrl', localized('custom_service'))}
      >
        <Service className="size-24" strokeWidth={1.5} />
      </AppBarButton>
    </>
  )
})

const Arrow = common['icon_right_arrow_big.png']
const title = 'flex min-h-44 min-w-0 items-center gap-4 text-left font-medium text-20 text-white01'

const Guest = observer(() => (
  <button type="button" className={`${title} my-16`} onClick={() => void openLogin()}>
    {localized('login_hint')}
    <Arrow className="size-20" />
  </button>
))

function gotoAuth(): void {
  dressLivenessScreen()
  void openVerification({ isPreReviewPassed: true })
}

const badge = 'relative flex h-24 items-center gap-4 rounded-4 px-8 text-12 after:absolute after:-inset-10'

const Account = observer(({ page }: { page: QVUserCenterPageState }) => {
  const { identityAuthStatus, isQVTalent } = page.session.user
  const verified = isVerified(identityAuthStatus)
  const Eye = common[page.showAccount ? 'icon_obscure_close.png' : 'icon_obscure.png']
  const State = images[verified ? 'icon_state_verified.png' : 'icon_state_unverified.png']
  const Talent = images['icon_qv_doyen.png']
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
      <div className="flex gap-20">
        <button
          type="button"
          className={`${badge} ${verified ? 'border border-green/50 text-green' : 'bg-dark04 text-white02'}`}
          onClick={gotoAuth}
        >
          <State className="size-14" />
          {localized(verified ? 'verified' : 'realname_certification')}
        </button>
        {isQVTalent === '1' && (
          <button type="button" className={`${badge} border border-yellow/50 text-yellow`} onClick={gotoAuth}>
            <Talent className="size-14" />
            {localized('qv_doyen')}
          </button>
        )}
      </div>
    </section>
  )
})
