import { Localized } from 'qv_localizable/Localized'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { BasePageState } from '../navigator/BasePageState'
import { findServicePage } from './servicePages'

/** A page with which the user invites friends. */
export class InvitationState extends BasePageState {
  readonly routeName: string = ''
  inviteCode = ''
  private shareDomain = ''

  override initState(): void {
    void this.load()
  }

  async load(): Promise<void> {
    this.shareDomain = await findServicePage('shareBaseDomainApp')
    this.inviteCode = await QVUserInfoManager.sharedInstance.getInvitations().catch(() => '')
  }

  /** Where a friend signs up; nothing while the code or the site is not known. */
  get inviteLink(): string {
    const { inviteCode: code, shareDomain } = this
    return code && shareDomain && `${shareDomain}/${Localized.language === 'zh' ? 'cn' : 'en'}/register?ref=${code}`
  }
}
