import { PageState, page } from 'platform/PageState'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { stopOrders } from '../../calls/people'
import { isAuthMerchant } from '../../model/QVOtcUser'
import { openBlacklistPage, openContactMethodPage, openMerchantApplyPage, openPaymentListPage } from '../../openPages'
import { otcSession } from '../../stores/session'
import { OTCUserHeader } from '../../widgets/OTCUserHeader'

export class OTCMineInfoPageState extends PageState {
  failed = false

  override initState(): void {
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    // What is known shows at once; the figures of trades may have changed since.
    this.failed = !(await otcSession().requestMerchantInfo())
  }

  /** The switch turns at once, and back when the exchange doesn't do it. */
  async stopOrders(stops: boolean): Promise<void> {
    const session = otcSession()
    const show = (stopAcceptOrder: boolean) => {
      if (session.user) session.user = { ...session.user, stopAcceptOrder }
    }
    show(stops)
    const isDone = !!(await stopOrders(stops))
    // What was being loaded meanwhile may have come with the old position.
    show(isDone === stops)
    // Without an answer it may have been done all the same.
    await session.renewMerchantInfo({ showLoading: !isDone, showErrorToast: false })
  }
}

/** Who the user is in the trade between people. */
export const OTCMineInfoPage = page(
  () => new OTCMineInfoPageState(),
  (page) => {
    const { user } = otcSession()
    return (
      <CommonPage useLargeTitle={false} className="px-0">
        {user ? (
          <OTCUserHeader user={user} />
        ) : page.failed ? (
          <CommonStatusView status="networkError" onRetry={page.load} />
        ) : (
          <LoadingView />
        )}
        <div className="px-16 pt-8">
          <ListRow
            icon={images['icon_payment.png']}
            title={localized('收款方式')}
            onTap={() => openPaymentListPage()}
          />
          <ListRow
            icon={images['icon_phone.png']}
            title={localized('联系方式')}
            onTap={() => openContactMethodPage()}
          />
          <ListRow
            icon={images['icon_apply_merchants.png']}
            title={localized('申请商家')}
            onTap={() => openMerchantApplyPage()}
          />
          {user && isAuthMerchant(user) && (
            <>
              <ListRow
                icon={images['icon_blacklist.png']}
                title={localized('黑名单')}
                onTap={() => openBlacklistPage()}
              />
              <ListRow icon={images['icon_stop.png']} title={localized('暂停接单')}>
                <CommonSwitcher
                  aria-label={localized('暂停接单')}
                  value={user.stopAcceptOrder}
                  onChange={(stops) => page.stopOrders(stops)}
                />
              </ListRow>
            </>
          )}
        </div>
      </CommonPage>
    )
  },
)
