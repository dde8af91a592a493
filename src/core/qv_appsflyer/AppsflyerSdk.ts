import { channel } from 'platform/channels'
import { device } from 'platform/device'

export interface AppsflyerOptions {
  afDevKey?: string
  appInviteOneLink?: string
  disableCollectASA?: boolean
  disableAdvertisingIdentifier?: boolean
  /** Seconds. This and the store's id count on iOS only. */
  timeToWaitForATTUserAuthorization?: number
  afAppId?: string
}

const host = channel('af-api')
let kept: AppsflyerOptions | undefined

/** The attribution SDK. There is one: the options of the first construction hold for good. */
export class AppsflyerSdk {
  constructor(options: AppsflyerOptions = {}) {
    kept ??= options
  }

  initSdk(): void {
    const { timeToWaitForATTUserAuthorization, afAppId, disableAdvertisingIdentifier = false, ...others } = kept ?? {}
    const onIOS = device.isIOS ? { timeToWaitForATTUserAuthorization, afAppId } : {}
    const options = { ...others, disableAdvertisingIdentifier, ...onIOS, isDebug: true, GCD: true, UDL: false }
    setTimeout(() => host.tell('initSdk', options))
  }

  logEvent(eventName: string, eventValues: Record<string, unknown> = {}): Promise<boolean | undefined> {
    return host.invoke('logEvent', { eventName, eventValues })
  }
}
