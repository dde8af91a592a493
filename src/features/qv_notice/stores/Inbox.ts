import { observed } from 'platform/PageState'
import { at, or, record, recordsOf } from 'platform/read'
import { ofSession } from 'qv_common/model/ofSession'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { EncryptUtils } from 'qv_common/network/EncryptUtils'
import { General } from 'qv_common/network/General'
import { QVDatabase } from 'qv_database/QVDatabase'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { QVNoticeItem } from '../model/QVNoticeItem'
import { readNotice } from '../model/readNotice'

/** An empty inbox may lack any part of this. */
const Reply = or(record({ notifyList: at('notifyMap.notifyList', recordsOf(readNotice)) }), { notifyList: [] })
const isShown = ({ columnDelete }: QVNoticeItem) => columnDelete !== 1

/**
 * The notices of one session. The exchange only sends them: what was read and deleted is known to this device alone, so
 * no notice is fetched twice.
 */
class Inbox {
  /** The newest first; nothing until the first have come. */
  notices: readonly QVNoticeItem[] | undefined = undefined
  hasMore = true
  failed = false
  #refreshing?: Promise<boolean>
  #next?: Promise<boolean>
  private readonly session = QVUserInfoManager.sharedInstance.session
  private readonly userId = QVUserInfoManager.sharedInstance.userId ?? ''
  /** The stored token itself is another text whenever the user's record is renewed. */
  private readonly token = EncryptUtils.sha256Base64('qv_notice', QVUserInfoManager.sharedInstance.token)

  private get isCurrent(): boolean {
    return this.session === QVUserInfoManager.sharedInstance.session
  }

  private checkSession(): void {
    if (!this.isCurrent) throw new Error('The session has ended')
  }

  /** Everything that is kept, the newest first. */
  private async stored(): Promise<QVNoticeItem[]> {
    const rows = await QVDatabase.sharedInstance.objects(QVNoticeItem, { where: 'token = ?', whereArgs: [this.token] })
    return rows.sort((a, b) => b.createTime - a.createTime)
  }

  /** Fetches and keeps what is newer ("1") or older ("0") than a time. */
  private async fetchNoticeData(time: number, modeType: '0' | '1', pageSize: string): Promise<QVNoticeItem[]> {
    // The answer would be for whoever is signed in now.
    this.checkSession()
    const params = { type: '1001', time: String(time), modeType, pageSize }
    const { data } = await General.doRequest('vip', 'getNotifyNew', params, Reply)
    // What is kept now would outlive the account on this device.
    this.checkSession()
    const own = { userId: this.userId, token: this.token }
    const notices = data.notifyList.map((notice) => ({ ...notice, ...own }))
    await QVDatabase.sharedInstance.insertObjects(QVNoticeItem, notices)
    return notices
  }

  /** Fetches what is new; the first time, the newest of all. False when that fails: what is kept is still there. */
  readonly refresh = (): Promise<boolean> => {
    if (this.#refreshing) {
      // What it brings may have been asked for too early. All who come meanwhile share the next one.
      this.#next ??= this.#refreshing.then(() => {
        this.#next = undefined
        return this.refresh()
      })
      return this.#next
    }
    this.#refreshing = this.tryToRefresh().finally(() => {
      this.#refreshing = undefined
    })
    return this.#refreshing
  }

  private async tryToRefresh(): Promise<boolean> {
    try {
      await this.fetchNewer()
      this.failed = false
    } catch (error) {
      console.warn(`The notices are not known. ${error}`)
      this.failed = true
    }
    return !this.failed
  }

  private async fetchNewer(): Promise<void> {
    const before = await this.stored()
    const shown = before.filter(isShown)
    if (shown.length) this.notices ??= shown
    const [newest] = before
    const fetched = await this.fetchNoticeData(newest?.createTime ?? Date.now(), newest ? '1' : '0', '500')
    const ids = new Set(fetched.map(({ id }) => id))
    // Meanwhile the user may have read or deleted some.
    const others = (await this.stored()).filter((notice) => isShown(notice) && !ids.has(notice.id))
    this.notices = [...fetched, ...others]
    if (this.isCurrent) QVModuleService.dispatchObserverEvent(this.notices[0], 'fetchNewestNotice', 'qv_notice')
  }

  readonly loadMore = async (): Promise<boolean> => {
    try {
      const oldest = (await this.stored()).at(-1)
      const fetched = await this.fetchNoticeData(oldest?.createTime ?? Date.now(), '0', '20')
      const { notices = [] } = this
      // A refresh may have found them in the meantime.
      const listed = new Set(notices.map(({ id }) => id))
      this.notices = [...notices, ...fetched.filter(({ id }) => !listed.has(id))]
      this.hasMore = fetched.length > 0
      return true
    } catch (error) {
      console.warn(`Older notices are not known. ${error}`)
      return false
    }
  }

  async setRead(notice: QVNoticeItem): Promise<void> {
    const read = { ...notice, read: 1 }
    await QVDatabase.sharedInstance.update(QVNoticeItem, read)
    this.notices = this.notices?.map((one) => (one.id === notice.id ? read : one))
  }

  async remove(notice: QVNoticeItem): Promise<void> {
    await QVDatabase.sharedInstance.update(QVNoticeItem, { ...notice, columnDelete: 1 })
    this.notices = this.notices?.filter(({ id }) => id !== notice.id)
  }

  async setAllRead(): Promise<void> {
    await QVDatabase.sharedInstance.rawUpdate('UPDATE QVNoticeItem SET read = 1 WHERE token = ?', [this.token])
    this.notices = this.notices?.map((notice) => ({ ...notice, read: 1 }))
  }

  async clearAllData(): Promise<void> {
    await QVDatabase.sharedInstance.rawUpdate('UPDATE QVNoticeItem SET columnDelete = 1 WHERE token = ?', [this.token])
    this.notices = []
  }
}

export const inbox = ofSession(() => observed(new Inbox()))

/** The newest notice of who is signed in. Nothing without one, and when it cannot be known now. */
export async function fetchNewestNotice(): Promise<QVNoticeItem | undefined> {
  if (!QVUserInfoManager.sharedInstance.isLogin) return undefined
  const own = inbox()
  return (await own.refresh()) ? own.notices?.[0] : undefined
}
