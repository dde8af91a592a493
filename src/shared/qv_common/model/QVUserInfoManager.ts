import { runInAction } from 'mobx'
import { lacksFiles, type Statement } from 'platform/database'
import { isNotLoaded, untilLoaded } from 'platform/network'
import { observed } from 'platform/PageState'
import { asTextOrEmpty, at, done, nonEmpty, record, textOrEmpty } from 'platform/read'
import { loadSettings } from 'platform/settings'
import { otherWindows } from 'platform/windows'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVDatabase } from 'qv_database/QVDatabase'
import { QVHelpers } from 'qv_database/QVHelpers'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import type { QVPush } from 'qv_push/QVPush'
import { QVNavigator } from '../navigator/QVNavigator'
import { EncryptUtils } from '../network/EncryptUtils'
import { General } from '../network/General'
import { LogUtil } from '../utils/LogUtil'
import { Newest } from '../utils/Newest'
import { known, QVUserInfo } from './QVUserInfo'

export interface QVUserInfoObserver {
  /** Someone signed in: at the log-in page, by the stored session, or by a switch of account. */
  didLoginSuccess?(user: QVUserInfo): void
  didUpdateUserInfo?(): void
  didLogout?(): void
  /** Another stored account was chosen; told after its log-in. */
  didSwitchUser?(user: QVUserInfo): void
}

const UserReply = record({
  userInfo: QVUserInfo.fromMap,
  userId: at('userInfo.userId', nonEmpty),
  token: asTextOrEmpty,
})
/** Another one each time: what is stored is told from what is not. */
const allOffline = () => ({ sql: 'UPDATE QVUserInfo SET isOnline = 0 WHERE isOnline = 1' })
/** Who was signed in when the client was left, or `false`. Earlier versions kept no more than `true` of them. */
const wasLoginKey = 'wasLogin'
const lastUser = () => defaultQVCacheManager.getForeverData<string | boolean>(wasLoginKey, false)
const online = { where: 'isOnline = ?', whereArgs: [1] }

/** The exchange's tokens have 32 letters; a longer one is the encrypted form. */
const isEncrypted = (token: string) => token.length > 35

let instance: QVUserInfoManager | undefined

/** Who is signed in. */
export class QVUserInfoManager {
  static get sharedInstance(): QVUserInfoManager {
    instance ??= observed(new QVUserInfoManager())
    return instance
  }

  /** The session's token, or '' without a session. */
  token = ''
  /** The record as it is stored. What it says is read through `user`. */
  userInfo?: QVUserInfo = undefined
  /** Another one for each session: what began in an earlier one has no effect on it. */
  session: object = {}
  /** Somebody has signed in since the start, or the exchange has confirmed the stored session. */
  isConfirmed = false
  readonly #observers = new Set<QVUserInfoObserver>()
  readonly #newest = new Newest()
  /** Sign-ins and sign-outs that the database may not have yet, in order. Making one twice does no harm. */
  #unstored: readonly Statement[] = []

  get isLogin(): boolean {
    return this.token !== ''
  }

  /** Nothing without a session. */
  get userId(): string | undefined {
    return this.userInfo?.userId
  }

  /** What is known of who is signed in; nothing without a session. */
  get user(): Partial<QVUserInfo> {
    return known(this.userInfo)
  }

  /** Whether the client was left with a session: known at once, while the session itself has to be read. */
  get wasLogin(): boolean {
    return lastUser() !== false
  }

  /** Tells the observer of every change, after those that came before it, until the returned end is called. */
  addObserver(observer: QVUserInfoObserver): () => void {
    this.#observers.add(observer)
    return () => void this.#observers.delete(observer)
  }

  /** An observer may leave, join or end the session meanwhile. */
  #tell(event: (observer: QVUserInfoObserver) => void): void {
    const session = this.session
    for (const observer of [...this.#observers])
      if (this.#observers.has(observer) && this.session === session)
        try {
          event(observer)
        } catch (error) {
          LogUtil.e(`A session observer failed: ${error}`)
        }
  }

  #take(token: string, user?: QVUserInfo): void {
    // The amounts that trading pages begin with belong to who leaves.
    if (this.userId && user?.userId !== this.userId) defaultQVCacheManager.removeForeverDataOf('available')
    const isOther = token !== this.token || user?.userId !== this.userId
    runInAction(() => {
      if (isOther) this.session = {}
      this.token = token
      this.userInfo = user
    })
    // A renewed record says nothing of whom another window may have signed in.
    if (isOther || !token) defaultQVCacheManager.saveForeverData(wasLoginKey, (token && user?.userId) || false)
  }

  /** Takes over the account that this device was left with. Nobody is told: observers come later. */
  async initLocalData(): Promise<void> {
    otherWindows.listen('session', (renewed?: string) => this.#followOtherWindow(renewed))
    if (this.wasLogin) await this.#restore(lastUser())
  }

  /** Signs in or out on this device. A database that can't be had gets it later: nobody waits for that. */
  async #store(...changes: Statement[]): Promise<void> {
    this.#unstored = [...this.#unstored, ...changes]
    const write = async () => {
      const all = this.#unstored
      if (all.length === 0) return true
      await QVDatabase.sharedInstance.run(QVUserInfo, ...all)
      this.#unstored = this.#unstored.filter((change) => !all.includes(change))
      otherWindows.tell('session')
      return true
    }
    await write().catch((error) => {
      console.warn(`The session is not stored yet. ${error}`)
      void untilLoaded(write)
    })
  }

  /** Renews the signed-in user's record, unless another window has signed them out: then it must not come back. */
  async #renew(user: QVUserInfo): Promise<void> {
    const { sql, bind } = QVHelpers.update(QVUserInfo, user)
    const statement = { sql: `${sql} AND isOnline = 1 RETURNING userId`, bind }
    const [renewed = []] = await QVDatabase.sharedInstance.run(QVUserInfo, statement)
    if (renewed.length > 0) otherWindows.tell('session', user.userId)
  }

  /** Takes over who is signed in on this device; with a user's id nobody else. */
  async #restore(expected: string | boolean = true): Promise<void> {
    const session = this.session
    const [stored] = await QVDatabase.sharedInstance.objects(QVUserInfo, online)
    const user = expected === true || stored?.userId === expected ? stored : undefined
    // Without the keys a good session would seem broken.
    if (user) await loadSettings()
    let token = user?.token ?? ''
    try {
      if (user) token = await EncryptUtils.decryptField(token)
    } catch (error) {
      // The session is as good as before.
      if (isNotLoaded(error)) throw error
      // The exchange will refuse the text as it is, and so end the session.
      LogUtil.e('initLocalData 解密失败')
    }
    if (this.session !== session) return
    // Nobody has signed out: a full device may open no files until there is room again.
    if (!user && lacksFiles) return
    this.isConfirmed = false
    this.#take(token, user)
  }

  /** Another window has stored who is signed in or, with a user's id, no more than their renewed record. */
  async #followOtherWindow(renewed?: string): Promise<void> {
    const before = this.userId
    // A record signs nobody in: here its user may have signed out, or not have passed the lock.
    if (renewed && renewed !== before) return
    // The last one to sign in is signed in. Who has signed out here is still to be removed.
    if (!renewed) this.#unstored = this.#unstored.filter(({ sql }) => sql.startsWith('DELETE'))
    await this.#restore()
    const { userInfo } = this
    // The pages that are open here show and change what belongs to the account that was left.
    if (before && userInfo?.userId !== before) QVNavigator.popToRoot()
    if (userInfo?.userId === before) this.#tell((observer) => observer.didUpdateUserInfo?.())
    else if (userInfo) this.#tell((observer) => observer.didLoginSuccess?.(userInfo))
    else this.#tell((observer) => observer.didLogout?.())
  }

  /** Asks the exchange whether the restored session still holds; observers hear of a log-in if it does. */
  autoLoginRequest(): Promise<boolean> {
    return this.requestUserInfo({ isUpdate: false })
  }

  /**
   * Fetches the user's record anew, as is due after each change of the account: more may hang on it than its answer says.
   * What comes after the session's end is dropped, and so is what was asked for before a change. Tells whether it came.
   */
  async requestUserInfo({ isUpdate = true } = {}): Promise<boolean> {
    const session = this.session
    const counts = this.#newest.ask()
    const reply = await General.ask('vip', 'getUserInfo', {}, UserReply)
    if (!reply || this.session !== session) return false
    if (counts()) await this.#update({ ...reply.userInfo, token: reply.token || this.token }, { isUpdate })
    // It confirms the session all the same.
    else if (!isUpdate && this.userInfo) await this.#update({ ...this.userInfo, token: this.token }, { isUpdate })
    return true
  }

  /**
   * Signs a user in or, with `isUpdate`, replaces the signed-in user's record. The record's token may be the exchange's
   * own or the encrypted form. Ends when the record is stored, if it can be now; observers are told before.
   */
  async updateUserInfo(user: QVUserInfo, options: { isUpdate?: boolean; isSwitch?: boolean } = {}): Promise<void> {
    this.#newest.change()
    await this.#update(user, options)
  }

  async #update(user: QVUserInfo, { isUpdate = true, isSwitch = false }): Promise<void> {
    if (isUpdate && user.userId !== this.userId) return
    const session = this.session
    const token = isEncrypted(user.token) ? await EncryptUtils.decryptField(user.token) : user.token
    const stored = { ...user, isOnline: 1, token: token && (await EncryptUtils.encryptField(token)) }
    // Signed out or switched meanwhile.
    if (this.session !== session) return

    if (isSwitch) this.#leaveHost()
    this.isConfirmed ||= !isUpdate
    this.#take(token, stored)
    // The exchange may also have confirmed the session that was there.
    const writing =
      isUpdate || this.session === session
        ? this.#renew(stored).catch((error) => console.warn(`The user's record is not stored. ${error}`))
        : this.#store(allOffline(), ...QVHelpers.insert(QVUserInfo, [stored]))
    if (isUpdate) this.#tell((observer) => observer.didUpdateUserInfo?.())
    else {
      QVModuleService.use<QVParley>('qv_parley')?.parleyLogout(stored.userId)
      this.#tell((observer) => observer.didLoginSuccess?.(stored))
      if (isSwitch) this.#tell((observer) => observer.didSwitchUser?.(stored))
    }
    await writing
  }

  /** Signs in with another account that this device keeps. */
  async switchUser(user: QVUserInfo): Promise<void> {
    await this.updateUserInfo(user, { isUpdate: false, isSwitch: true })
  }

  /** The newest record of an account that this device keeps; fails with "1003" when its session has ended. */
  async recordOf({ userId, token: encrypted }: Pick<QVUserInfo, 'userId' | 'token'>): Promise<QVUserInfo> {
    const token = isEncrypted(encrypted) ? await EncryptUtils.decryptField(encrypted) : encrypted
    const { data } = await General.doRequest('vip', 'getUserInfo', { userId, token }, UserReply, { keepsSession: true })
    return { ...data.userInfo, token }
  }

  /**
   * Ends the session at once, then removes the account from this device, or all accounts: who could not pass the lock
   * must not get at the others either.
   */
  async logout({ all = false } = {}): Promise<void> {
    this.#leaveHost()
    const whose = all ? '' : ' AND userId = ?'
    const accounts = { where: `isOnline = 0${whose}`, whereArgs: all ? [] : [this.userId ?? null] }
    const writing = this.#store(allOffline(), QVHelpers.delete(QVUserInfo, accounts))
    this.#take('')
    this.session = {}
    this.#tell((observer) => observer.didLogout?.())
    await writing
  }

  /** Push messages and chats of the held account end on this device. */
  #leaveHost(): void {
    if (!this.userInfo) return
    QVModuleService.use<QVPush>('qv_push')?.unPushId(this.userInfo.userId)
    QVModuleService.use<QVParley>('qv_parley')?.parleyLogout('')
  }

  /** The user's invitation code, or '' without a session. The exchange makes the user an agent first. */
  async getInvitations(): Promise<string> {
    const session = this.session
    const keep = (change: Partial<QVUserInfo>) => {
      if (this.userInfo && this.session === session) this.userInfo = { ...this.userInfo, ...change }
    }
    if (this.userInfo?.isAgent === '' && (await General.ask('vip', 'doAgent', {}, done))) keep({ isAgent: '1' })
    if (!this.userInfo || this.session !== session) return ''
    if (this.userInfo.invitations) return this.userInfo.invitations
    const { data } = await General.doRequest('vip', 'getInvitations', {}, record({ code: textOrEmpty }))
    keep({ invitations: data.code })
    return data.code
  }
}
