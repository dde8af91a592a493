import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { QVDatabase } from 'qv_database/QVDatabase'
import { fromLinks, type PageParams, QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVNoticeItem } from './model/QVNoticeItem'

/** What the exchange tells a user personally. Its table is made when the first notices come. */
export class QVNotice extends QVFeatureModule {
  readonly moduleName = 'qv_notice'

  override readonly interfaces = {
    fetchNewestNotice: async () => (await import('./stores/Inbox')).fetchNewestNotice(),
  }

  override readonly pages = {
    QVNoticePage: fromLinks(async () => (await import('./openPages')).openNoticePage()),
    /** A notice that somebody has sent into a chat. */
    QVNoticeDetail: fromLinks(async (params: PageParams) => (await import('./openPages')).openSentNotice(params)),
  }

  /** Notices go with the account that they are for. One that was only left for another stays on the device. */
  override setupProvider(): void {
    const forget = () =>
      void QVDatabase.sharedInstance
        .delete(QVNoticeItem, { where: 'userId NOT IN (SELECT userId FROM QVUserInfo)' })
        .catch((error) => console.warn(`The notices of others are still there. ${error}`))
    QVUserInfoManager.sharedInstance.addObserver({ didLoginSuccess: forget, didLogout: forget })
  }
}
