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

/** Tells the user of a newer version. It ends with what was told, or with nothing. */
export async function checkUpdate(): Promise<UpdateInfo | undefined> {
  const { version, buildNumber, isIOS } = device
  const params = {
    build: buildNumber,
    client: isIOS ? 'ios' : 'android',
    appType: '5',
    target: isIOS ? version : version.replace(/\.[^.]*$/, ''),
  }
  const reply = await General.ask('vip', 'updateAppVersion', params, UpdateReply)
  if (!reply || reply.remind === 0 || Number(buildNumber) >= reply.build) return
  const { version: channelVersion, description, url, force } = reply
  const info = { channelVersion, description, url, force }
  void showQVEDialog<void>(
    'QVLaunchUpdateDailog',
    (close) => <QVLaunchUpdateDailog info={info} close={() => close()} />,
    { ...launchDialog, staysOnBack: true },
  )
  return info
}
