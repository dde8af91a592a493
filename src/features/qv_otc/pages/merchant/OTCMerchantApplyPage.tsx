import { PageState, page } from 'platform/PageState'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ListLine, ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { isMerchant } from '../../model/QVOtcUser'
import { openMerchantApplyOrdinaryPage, openMerchantApplyResultPage } from '../../openPages'
import { otcSession } from '../../stores/session'

class OTCMerchantApplyPageState extends PageState {
  override initState(): void {
    void otcSession().getOtcUserInfo({ showLoading: true })
  }

  /** Who is a merchant already sees that in place of the application. */
  async applyOrdinary(): Promise<void> {
    const { user } = otcSession()
    await (user && isMerchant(user) ? openMerchantApplyResultPage() : openMerchantApplyOrdinaryPage())
  }
}

/** The two kinds of merchant that one can become. */
export const OTCMerchantApplyPage = page(
  () => new OTCMerchantApplyPageState(),
  (page) => (
    <CommonPage title={localized('商家申请')} useLargeTitle={false} centerTitle>
      <ListRow
        icon={images['icon_apply_merchant.png']}
        title={localized('普通商家')}
        note={localized('手续简易，普通玩家也能立即买卖')}
        onTap={() => page.applyOrdinary()}
      />
      <ListLine />
      <ListRow
        icon={images['icon_apply_auth_merchant.png']}
        title={localized('认证商家')}
        note={localized('享受优先排名，一对一专属服务')}
        onTap={() => CommonToast.show(localized('请登录网站申请认证商家！'))}
      />
      <ListLine />
    </CommonPage>
  ),
)
