import { channel } from 'platform/channels'
import { settings } from 'platform/settings'

const host = channel('com.qv.global/statistics')

/** Counts which pages are seen. */
export const QvStatistics = {
  init: (channelName: string): void =>
    host.tell('init', {
      androidKey: settings.statisticsAndroidKey,
      iosKey: settings.statisticsIosKey,
      channel: channelName,
      logEnabled: true,
      encryptEnabled: false,
      sessionContinueMillis: 30000,
      catchUncaughtExceptions: true,
      pageCollectionMode: 'MANUAL',
    }),
  pageStart: (viewName: string): void => host.tell('pageStart', { viewName }),
  pageEnd: (viewName: string): void => host.tell('pageEnd', { viewName }),
  onProfileSignIn: (userID: string): void => host.tell('onProfileSignIn', { userID }),
  /** The id under which this device is counted. */
  getDeviceInfo: async (): Promise<string> => (await host.invoke<string>('getTestDeviceInfo')) ?? '',
}
