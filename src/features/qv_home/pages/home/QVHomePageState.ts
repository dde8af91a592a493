import { reaction } from 'mobx'
import { device, isTampered } from 'platform/device'
import { isOnline, untilLoaded } from 'platform/network'
import { PageState } from 'platform/PageState'
import { settings } from 'platform/settings'
import { wait } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import type { QVNetworkError } from 'qv_common/network/General'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { withErrors } from 'qv_common/network/withLoading'
import { commonEventBus, HomeRefreshCompleteEvent } from 'qv_common/utils/EventBus'
import { QVLoginUtils } from 'qv_common/utils/QVLoginUtils'
import { Localized } from 'qv_localizable/Localized'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { localized } from '../../assets/localized'
import { QVHomeRequest } from '../../calls/QVHomeRequest'
import type { ActivityItem, BannerItem, FuncItem, FuncKind, Launcher, NoticeItem } from '../../model/home'
import { openFuncListPage } from '../../openPages'
import { CacheHelper } from '../../stores/CacheHelper'

export class QVHomePageState extends PageState {
  readonly session = QVUserInfoManager.sharedInstance
  /** Nothing until the first answer is there, or is known not to come. */
  bannerDatas?: readonly BannerItem[] = undefined
  /** As the banners. */
  defaultFuncList?: readonly FuncItem[] = undefined
  noticeDatas: readonly NoticeItem[] = []
  firstActivityList: readonly ActivityItem[] = []
  secActivityList: readonly ActivityItem[] = []
  private typeFuncList?: readonly FuncKind[] = undefined
  /** The exchange's web site, as its last configuration names it. */
  domain = ''
  /** An account has been used on this device. */
  isRegistered = false

  override initState(): void {
    this.firstActivityList = CacheHelper.readFirstActivityItemFromCache() ?? []
    this.secActivityList = CacheHelper.readSecActivityItemFromCache() ?? []
    this.own(
      reaction(
        () => Localized.language,
        (language) => {
          const isOver = () => !this.mounted || language !== Localized.language
          // What was refused would be refused again, unless it was for a session that has ended.
          const isRefused = ({ isUnanswered, code }: QVNetworkError) => !isUnanswered && code !== '1003'
          for (const load of this.parts) void untilLoaded(async () => isOver() || load().then(() => true, isRefused))
        },
        { fireImmediately: true },
      ),
    )
    this.own(reaction(() => this.session.isLogin, this.onSession, { fireImmediately: true }))
    this.readDomain()
    void InitConfigInterface.untilConfigured().then(() => this.readDomain())
    void this.untilFullyVisible().then(() => this.warn())
  }

  private readDomain(): void {
    this.domain = (defaultQVCacheManager.getData('visitBaseDomain', '') || settings.domain).toUpperCase()
  }

  private readonly onSession = (isLogin: boolean): void => {
    if (isLogin) {
      QVLoginUtils.saveAsRegisteredToLocal()
      if (device.isAndroid) void this.sendDeviceMacAddr()
    }
    this.isRegistered = QVLoginUtils.readAsRegisteredFromLocal() === 'registered'
  }

  private async sendDeviceMacAddr(): Promise<void> {
    const address = QVModuleService.use<QVUsercenter>('qv_usercenter')?.getMacAddress()
    await QVHomeRequest.setDeviceMacAddr((await address?.catch(() => '')) ?? '')
  }

  /** Of a phone that protects nobody, and of a start without a network. */
  private async warn(): Promise<void> {
    const sure = QVCommonHintAction.sure(commonLocalized('confirm'))
    const shown = { actionList: [sure], barrierDismissible: false }
    if (!isOnline()) void QVCommonHintDialog.show({ content: localized('似乎已断开互联网的连接!'), ...shown })
    if (!(await isTampered()) || !this.mounted) return
    const content = localized(
      device.isIOS ? '您的手机处于越狱状态，请自行注意风险' : '您的手机处于ROOT状态，请自行注意风险',
    )
    void QVCommonHintDialog.show({ title: localized('警告'), content, ...shown })
  }

  /** What the exchange leaves out, or can't be loaded, stays as it is. */
  private readonly parts = [
    () =>
      this.loadPart(QVHomeRequest.requestBanner, (banners) => {
        this.bannerDatas = banners ?? this.bannerDatas ?? []
        // What is seen comes first.
        void wait(5000).then(() => {
          for (const { srcUrl } of banners ?? []) void CacheHelper.cachedToFile(srcUrl)
        })
      }),
    () =>
      this.loadPart(QVHomeRequest.requestNotice, (notices) => {
        this.noticeDatas = notices ?? CacheHelper.readNoticeDataFromCache() ?? this.noticeDatas
        if (notices) CacheHelper.saveNoticeToCache(notices)
      }),
    () => this.loadPart(QVHomeRequest.requestLocalLauncher, (launcher) => this.take(launcher ?? {})),
  ]

  /** Gives nothing to `take` when it fails. */
  private async loadPart<T>(request: () => Promise<T>, take: (answer?: T) => void): Promise<void> {
    const { language } = Localized
    let answer: T | undefined
    try {
      answer = await request()
    } catch (error) {
      console.warn(`A part of the home tab did not come. ${error}`)
      throw error
    } finally {
      // Another language has texts of its own, and they may be there already.
      if (language === Localized.language) this.setState(() => take(answer))
    }
  }

  /** Tells whether any of it came. */
  async load(): Promise<boolean> {
    const parts = await Promise.allSettled(this.parts.map((load) => load()))
    return parts.some(({ status }) => status === 'fulfilled')
  }

  private take({ defaultFuncList, typeFuncList, firstActivityList, secActivityList }: Partial<Launcher>): void {
    this.typeFuncList = typeFuncList ?? this.typeFuncList
    this.defaultFuncList = defaultFuncList ?? this.defaultFuncList ?? []
    if (defaultFuncList) CacheHelper.saveFuncItemToCache(defaultFuncList)
    // An empty group leaves the last one.
    if (firstActivityList?.length) {
      this.firstActivityList = firstActivityList
      CacheHelper.saveFirstActivityItemToCache(firstActivityList)
    }
    if (secActivityList?.length) {
      this.secActivityList = secActivityList
      CacheHelper.saveSecActivityItemToCache(secActivityList)
    }
  }

  readonly onRefresh = async (): Promise<boolean> => {
    const loaded = await this.load()
    commonEventBus.fire(new HomeRefreshCompleteEvent())
    return loaded
  }

  /** All functions by kinds, as they are at this moment. */
  readonly openFunctions = async (): Promise<void> => {
    const isHere = stillHere()
    const launcher = await QVHomeRequest.requestLocalLauncher(withErrors).catch(() => undefined)
    if (!launcher) return
    const isEmpty = Object.values(launcher).every((part) => part === undefined)
    if (isEmpty) void this.onRefresh()
    else if (!launcher.typeFuncList) return
    this.typeFuncList = launcher.typeFuncList ?? this.typeFuncList
    if (this.typeFuncList && isHere()) void openFuncListPage({ typeFuncList: this.typeFuncList })
  }
}
