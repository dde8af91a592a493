import { fromLinks, type PageParams, QVFeatureModule } from 'qv_module_service/QVFeatureModule'

/** What the exchange tells a user personally. Its table is made when the first notices come. */
export class QVNotice extends QVFeatureModule {
  readonly moduleName = 'qv_notice'

  override readonly interfaces = {
    fetchNewestNotice: async () => (await import('./model/Inbox')).fetchNewestNotice(),
  }

  override readonly pages = {
    QVNoticePage: fromLinks(async () => (await import('./page/openPages')).openNoticePage()),
    /** A notice that somebody has sent into a chat. */
    QVNoticeDetail: fromLinks(async (params: PageParams) => (await import('./page/openPages')).openSentNotice(params)),
  }
}
