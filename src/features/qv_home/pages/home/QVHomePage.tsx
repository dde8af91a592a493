import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import type { QvLogin } from 'qv_login/QvLogin'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { ActivityArea } from './ActivityArea'
import { HomeBanners } from './HomeBanners'
import { NoticeTicker } from './NoticeTicker'
import { QVFuncGridView } from './QVFuncGridView'
import { QVHomeAppBar } from './QVHomeAppBar'
import { QVHomePageState } from './QVHomePageState'

const Arrow = images['arrowright.png']

/** The first tab. The markets in it come from the market lists. */
export const QVHomePage = page(
  (_: { markets: ReactNode }) => new QVHomePageState(),
  (page, { markets }) => (
    <div className="flex h-full flex-col bg-dark01">
      <QVHomeAppBar page={page} />
      <QVESmartRefresher onRefresh={page.onRefresh} className="min-h-0 flex-1">
        <HomeBanners banners={page.bannerDatas} />
        <NoticeTicker notices={page.noticeDatas} />
        {!page.isRegistered && !page.session.isLogin && <RegisterReminder />}
        <section className="flex flex-col gap-16 rounded-t-24 bg-dark02 px-15 pt-24 pb-8">
          <Launcher page={page} />
          {/* As high as the usual activities, so that the markets below stay where they are. */}
          {!page.defaultFuncList && !page.firstActivityList.length && <div className="h-152" />}
          <div className="flex flex-col gap-8">
            <ActivityArea list={page.firstActivityList} />
            <ActivityArea list={page.secActivityList} />
          </div>
        </section>
        {markets}
      </QVESmartRefresher>
    </div>
  ),
)

/** index.html takes it away for a device on which an account has been used. */
const RegisterReminder = observer(() => (
  <div data-reminder className="px-15 pb-12">
    <button
      type="button"
      className="flex h-40 w-full items-center justify-center gap-4 rounded-4 bg-main text-16 text-label pressed:opacity-60"
      onClick={() => void QVModuleService.pages<QvLogin>('qv_login')?.QVSignupPage()}
    >
      {localized('立即注册 / 登录')}
      <Arrow className="size-18" />
    </button>
  </div>
))

/** Two rows of signs stand there until the functions come. */
const Launcher = observer(({ page }: { page: QVHomePageState }) =>
  page.defaultFuncList ? (
    <QVFuncGridView funcList={page.defaultFuncList} onMore={page.openFunctions} />
  ) : (
    <div className="grid h-122 grid-cols-4 gap-y-18" aria-hidden="true">
      {Array.from({ length: 8 }, (_, index) => (
        <i key={index} className="mx-auto mt-3 size-24 rounded-8 bg-dark03" />
      ))}
    </div>
  ),
)
