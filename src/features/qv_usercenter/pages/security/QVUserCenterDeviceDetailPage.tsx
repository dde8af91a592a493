import { PageState, page } from 'platform/PageState'
import { record, recordsOf } from 'platform/read'
import { General } from 'qv_common/network/General'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { PagedList } from 'qv_common/widgets/PagedList'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import { localized } from '../../assets/localized'
import { QVUserCenterSafeDeviceInfo } from '../../model/QVUserCenterSafeDeviceInfo'
import { DeviceTitle, SignInLines } from './SignIn'

const SignIns = record({ list: recordsOf(QVUserCenterSafeDeviceInfo) })

class QVUserCenterDeviceDetailPageState extends PageState {
  readonly signIns: PagedList<QVUserCenterSafeDeviceInfo>

  constructor({ id }: QVUserCenterSafeDeviceInfo) {
    super()
    this.signIns = new PagedList(
      async ({ pageIndex }) => {
        const params = { id: String(id), pageIndex }
        return (await General.ask('vip', 'getDeviceDetail', params, SignIns, { showErrorToast: true }))?.list
      },
      { idOf: ({ loginTime }) => loginTime || undefined, followsMoney: false },
    )
  }
}

/** Every sign-in on a device. */
export const QVUserCenterDeviceDetailPage = page(
  ({ device }: { device: QVUserCenterSafeDeviceInfo }) => new QVUserCenterDeviceDetailPageState(device),
  (page, { device }) => (
    <CommonPage title={localized('设备详情')} className="p-0">
      <div className="px-16 py-12">
        <DeviceTitle device={device} />
      </div>
      <div className="min-h-0 flex-1">
        <PagedListView list={page.signIns}>
          {(signIn, index) => (
            <article key={index} className="mx-16 flex flex-col gap-8 border-dark04 border-b py-16 text-14">
              <SignInLines signIn={signIn} />
            </article>
          )}
        </PagedListView>
      </div>
    </CommonPage>
  ),
)
