import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { QVUserCenterSafeDeviceInfo } from '../../model/QVUserCenterSafeDeviceInfo'

export const DeviceTitle = observer(({ device }: { device: QVUserCenterSafeDeviceInfo }) => {
  const Icon = images[device.osType === 3 ? 'user_device_monitor.png' : 'user_device_mobile.png']
  return (
    <b className="flex items-center gap-8 font-bold text-16 text-white02">
      <Icon className="size-20 shrink-0 text-gray02" strokeWidth={1.5} />
      <span className="min-w-0 break-words">{device.deviceName}</span>
    </b>
  )
})

interface Props {
  signIn: QVUserCenterSafeDeviceInfo
  /** What the place is called. */
  place?: '位置' | '登陆位置'
}

/** When and from where somebody signed in. */
export const SignInLines = observer(({ signIn, place = '位置' }: Props) => (
  <>
    <LabelRow label={localized('时间')}>
      {QVDateUtils.formatTimestamp(signIn.loginTime, { pattern: 'yyyy-MM-dd HH:mm:ss' })}
    </LabelRow>
    <LabelRow label={localized(place)}>{signIn.city}</LabelRow>
    <LabelRow label={localized('IP地址')}>{signIn.ip}</LabelRow>
  </>
))
