import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { done } from 'platform/read'
import { wait } from 'platform/timer'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { General } from 'qv_common/network/General'
import { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'

const host = channel('qv_push')
const huaweiTokenKey = 'KEY_HUAWEI_PUSH_TOKEN'

/** No, where the host fails or stays silent: a log-in waits for the answer. */
const isHuawei = (): Promise<boolean> =>
  Promise.race([host.invoke('isHuawei'), wait(2000)]).then(
    (answer) => answer === true,
    () => false,
  )

/** What the exchange sends its messages to, or nothing while this device has no token. */
async function registrationId(id: string): Promise<string | undefined> {
  if (device.isIOS) return QVModuleService.use<QVParley>('qv_parley')?.getRegisterDeviceToken()
  if (await isHuawei()) {
    const token = defaultQVCacheManager.getData(huaweiTokenKey, '')
    return token && `parley_00${token}`
  }
  if (await host.invoke('isMIUI')) return `parley_01${id}`
  return ((await host.invoke('isMeizu')) ? 'parley_02' : 'parley_100') + id
}

/** Push messages: the host receives them, the exchange learns here which device is whose. */
export class QVPush extends QVFeatureModule {
  readonly moduleName = 'qv_push'

  override readonly interfaces = {
    unPushId: (userId: string) => host.tell('unPushId', { userId }),
    isHuawei,
  }

  override async setup(): Promise<void> {
    await super.setup()
    host.handle('savePushToken', async ({ token }: { token: string }) => {
      defaultQVCacheManager.saveData(huaweiTokenKey, token)
      await QVPush.requestRegistrationID(token)
    })
    if (device.isAndroid) host.tell('initPush')
  }

  /** Registers this device for the signed-in user. */
  static async requestRegistrationID(id: string): Promise<boolean> {
    const { isLogin, userId } = QVUserInfoManager.sharedInstance
    if (!isLogin) return false
    if (device.isAndroid && userId) host.tell('setPushId', { userId })
    const registrationID = await registrationId(id)
    // Who has signed in meanwhile must not get the notices of who has left.
    if (!registrationID || QVUserInfoManager.sharedInstance.userId !== userId) return false
    return General.doRequest('vip', 'setRegistrationID', { registrationID }, done).then(
      () => true,
      () => false,
    )
  }
}
