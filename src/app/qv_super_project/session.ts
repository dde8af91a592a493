import { watchLifecycle } from 'platform/lifecycle'
import { isOnline } from 'platform/network'
import { every, wait } from 'platform/timer'
import { known, type QVUserInfo } from 'qv_common/model/QVUserInfo'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { InitConfigInterface } from 'qv_common/network/InitConfigInterface'
import { Attempt } from 'qv_common/utils/Attempt'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVNotice } from 'qv_notice/QVNotice'
import { ChatMethodChannelUtils } from 'qv_parley/calls/ChatMethodChannelUtils'
import { QVPush } from 'qv_push/QVPush'
import { followFuturesAccount } from './sockets'
import { unlocked } from './startUp'
import { whileForeground } from './whileForeground'

/** The chat engine knows the user by the exchange's user id, not by the session token. */
function loginParley(user: QVUserInfo): void {
  const { nickName = '', mobileNumber = '', headUrl = '', realName = '', vipLevel = '' } = known(user)
  void ChatMethodChannelUtils.loginParley({
    token: user.userId,
    nickname: nickName,
    mobile: mobileNumber,
    userAvatarName: headUrl,
    deviceToken: user.userId,
    realName,
    vipLevel,
  })
}

/** Opens the user's contract account first, if he has none. */
async function syncUser2Contract(): Promise<void> {
  await QVModuleService.use<QvFutures>('qv_futures')?.syncUser2Contract()
  followFuturesAccount()
}

/** What the whole client does when a user comes or goes, whatever page is seen. */
export function followSession(): void {
  const session = QVUserInfoManager.sharedInstance
  const follower = {
    didLoginSuccess(user: QVUserInfo) {
      void QVPush.requestRegistrationID(user.userId)
      loginParley(user)
      void QVModuleService.use<QVNotice>('qv_notice')?.fetchNewestNotice()
      void syncUser2Contract()
      void InitConfigInterface.getRecommendation()
    },
    didLogout: followFuturesAccount,
  }
  session.addObserver(follower)
  // On another device the user may have changed what the exchange asks them to prove.
  const coming = new Attempt()
  const comeBack = async () => {
    // What other windows have said while this one slept comes first: they may have replaced a session that has ended, and
    // its end would be theirs. So does the lock: who can't pass it is signed out of all accounts.
    await wait(1000)
    await unlocked()
    if (session.isLogin) void session.requestUserInfo()
  }
  watchLifecycle((state) => state === 'resumed' && void coming.run(comeBack))
  if (!session.isLogin) return
  // Somebody has signed in before this has begun.
  if (session.isConfirmed && session.userInfo) {
    follower.didLoginSuccess(session.userInfo)
    return
  }
  // The exchange may be out of reach at the start. Until it has answered, the observers above know of no user.
  const confirmed = whileForeground(() => every(10_000, () => session.autoLoginRequest()))
  session.addObserver({ didLoginSuccess: confirmed, didLogout: confirmed })
  // Without a network the exchange cannot confirm the session, but the chat still works.
  if (!isOnline() && session.userInfo) loginParley(session.userInfo)
}
