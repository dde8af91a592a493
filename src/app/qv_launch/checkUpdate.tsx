import { device } from 'platform/device'
import { asText, asTextOrEmpty, or, record, whole } from 'platform/read'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { General } from 'qv_common/network/General'
import { QVLaunchUpdateDailog } from './QVLaunchUpdateDailog'

const UpdateReply = record({
  version: asTextOrEmpty,
  build: whole,
  remind: whole,
  description: asTextOrEmpty,
  url: asTextOrEmpty,
  force: or(asText, '0'),
})

export interface UpdateInfo {
  channelVersion: string
  description: string
  url: string
  /** "1" for an update without which the client may not be used. */
  force: string
}

/** A pop-up of the start lies over all else, the client's lock too. */
export const launchDialog = { barrierColor: 'rgb(0 0 0 / 0.54)', barrierDismissible: false, holds: true }

/** Tells the user of a newer version, and whether it did. */
export async function checkUpdate(): Promise<boolean> {
  const { version, buildNumber, isIOS } = device
  const params = {
    build: buildNumber,
    client: isIOS ? 'ios' : 'android',
    appType: '5',
    target: isIOS ? version : version.replace(/\.[^.]*$/, ''),
  }
  const reply = await General.ask('vip', 'updateAppVersion', params, UpdateReply)
  if (!reply || reply.remind === 0 || Number(buildNumber) >= reply.build) return false
  const { version: channelVersion, description, url, force } = reply
  void showQVEDialog<void>(
    'QVLaunchUpdateDailog',
    (close) => <QVLaunchUpdateDailog info={{ channelVersion, description, url, force }} close={() => close()} />,
    { ...launchDialog, staysOnBack: true },
  )
  return true
}
