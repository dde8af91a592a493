import { settings } from 'platform/settings'
import { AppsflyerSdk } from 'qv_appsflyer/AppsflyerSdk'

/** Counts a verification for those who brought the user here. They learn the country, and nothing of who it is. */
export function recordVerification(country: string): void {
  const sdk = new AppsflyerSdk({ afDevKey: settings.attributionKey })
  void sdk.logEvent('af_achievement_unlocked', { af_description: `country=${country}` })
}
