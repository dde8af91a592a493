import { observer } from 'mobx-react-lite'
import { deviceInfo } from 'platform/device'
import { PageState, page } from 'platform/PageState'
import { done, recordsOf } from 'platform/read'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { General } from 'qv_common/network/General'
import { withErrors } from 'qv_common/network/withLoading'
import { Loaded } from 'qv_common/utils/Loaded'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LoadedView } from 'qv_common/widgets/CommonStateView'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { QVUserCenterSafeDeviceInfo } from '../../model/QVUserCenterSafeDeviceInfo'
import { openDeviceDetailPage } from '../../openPages'
import { DeviceTitle, SignInLines } from './SignIn'

export class QVUserCenterDeviceListPageState extends PageState {
  /** First the one in the user's hand. */
  readonly devices = new Loaded<readonly QVUserCenterSafeDeviceInfo[]>(async () => {
    const { id: deviceId } = await deviceInfo()
    return General.ask('vip', 'getDeviceList', { deviceId }, recordsOf(QVUserCenterSafeDeviceInfo), {
      showErrorToast: true,
    })
  })
  editing = false

  override initState(): void {
    void this.devices.load()
  }

  turnEditing(): void {
    this.editing = !this.editing
  }

  async deleteDevice(device: QVUserCenterSafeDeviceInfo): Promise<void> {
    if (await QVCommonHintDialog.showDefaultWithIcon({ content: localized('确认要删除该设备吗?') }))
      await this.remove(device)
  }

  /** Ends the user's session there. */
  async remove({ id }: QVUserCenterSafeDeviceInfo): Promise<void> {
    const { id: deviceId } = await deviceInfo()
    if (!(await General.ask('vip', 'removeDevice', { id: String(id), deviceId }, done, withErrors))) return
    this.devices.value = this.devices.value?.filter((device) => device.id !== id)
  }
}

const Edit = images['icon_usercenter_edit.png']

/** Where the account is signed in. */
export const QVUserCenterDeviceListPage = page(
  (_: object) => new QVUserCenterDeviceListPageState(),
  (page) => (
    <CommonPage
      title={localized('设备管理')}
      actions={
        (page.devices.value?.length ?? 0) > 1 && (
          <AppBarButton aria-label={page.editing ? undefined : localized('edit')} onClick={() => page.turnEditing()}>
            {page.editing ? localized('title_right_success') : <Edit className="size-24" strokeWidth={1.5} />}
          </AppBarButton>
        )
      }
    >
      <p className="text-12 text-gray02">{localized('这些设备已被授权允许登录您的帐户')}</p>
      <LoadedView of={page.devices}>
        {(devices) =>
          devices.map((device, place) => (
            <Device
              key={device.id}
              device={device}
              onDelete={page.editing && place > 0 ? () => page.deleteDevice(device) : undefined}
            />
          ))
        }
      </LoadedView>
    </CommonPage>
  ),
)

const Delete = images['user_center_delete.png']

interface Props {
  device: QVUserCenterSafeDeviceInfo
  onDelete?: () => void
}

const Device = observer(({ device, onDelete }: Props) => (
  <div className="relative border-dark04 border-b">
    <button
      type="button"
      className="flex w-full flex-col gap-8 py-16 text-left text-14 active:opacity-60"
      onClick={() => void openDeviceDetailPage({ device })}
    >
      <DeviceTitle device={device} />
      <SignInLines signIn={device} place="登陆位置" />
    </button>
    {onDelete && (
      <button
        type="button"
        aria-label={`${localized('remove_device')} ${device.deviceName}`}
        className="absolute top-6 -right-12 grid size-44 place-items-center text-red"
        onClick={onDelete}
      >
        <Delete className="size-20" strokeWidth={1.5} />
      </button>
    )}
  </div>
))
