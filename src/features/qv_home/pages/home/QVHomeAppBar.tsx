import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { isCalm } from 'platform/Route'
import { every } from 'platform/timer'
import { images as commonImages } from 'qv_common/assets/images'
import { scan } from 'qv_common/utils/scan'
import { openLogin } from 'qv_common/utils/signedIn'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { Localized } from 'qv_localizable/Localized'
import type { QVMarket } from 'qv_market/QVMarket'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { QVHomePageState } from './QVHomePageState'

const Person = commonImages['icon_no_login.png']
const Search = images['icon_search.png']
const Scan = images['icon_scan.png']

const openUserCenter = () => void QVModuleService.pages<QVUsercenter>('qv_usercenter')?.Home()
const openSearch = () => void QVModuleService.use<QVMarket>('qv_market')?.goToSearchMarketPage()

/** The ways to the account, to a market and to whatever a code opens. */
export const QVHomeAppBar = observer(({ page }: { page: QVHomePageState }) => (
  <CommonAppBar
    className="bg-dark01"
    useLargeTitle={false}
    leading={
      <AppBarButton aria-label={localized('个人中心')} onClick={openUserCenter}>
        <AccountIcon />
      </AppBarButton>
    }
    titleView={
      <div className="flex min-w-0 gap-10">
        {Localized.language === 'zh' && page.domain && <Pill onTap={openUserCenter}>{page.domain}</Pill>}
        {page.isRegistered && !page.session.isLogin && <Pill onTap={openLogin}>{localized('登录')}</Pill>}
      </div>
    }
    actions={
      <>
        <AppBarButton aria-label={localized('搜索')} onClick={openSearch}>
          <Search className="size-24" />
        </AppBarButton>
        <AppBarButton aria-label={localized('扫一扫')} onClick={scan}>
          <Scan className="size-24" />
        </AppBarButton>
      </>
    }
  />
))

const Pill = observer(({ onTap, children }: { onTap: () => void; children: ReactNode }) => (
  <button type="button" className="flex h-44 min-w-44 items-center pressed:opacity-60" onClick={onTap}>
    <span className="max-w-130 truncate rounded-13 bg-white01/10 px-10 text-12 text-white01 leading-26">
      {children}
    </span>
  </button>
))

class AccountIconState extends PageState {
  nods = 0

  override initState(): void {
    this.whileVisible(
      () => [],
      () => (isCalm() ? undefined : every(7000, () => void this.nods++)),
    )
  }
}

/** It nods for two seconds and rests for five. */
const AccountIcon = page(
  (_: object) => new AccountIconState(),
  ({ nods }) => (
    <Person
      key={nods}
      className={`size-24 ${nods ? 'transition duration-2000 ease-[linear(0,1.4_12%,0.7_26%,1.2_42%,0.9_60%,1)] starting:-rotate-8 starting:scale-90' : ''}`}
    />
  ),
)
