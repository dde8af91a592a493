import { page } from 'platform/PageState'
import { BasePageState } from 'qv_common/navigator/BasePageState'
import { scan } from 'qv_common/utils/scan'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSearchButton } from 'qv_common/widgets/CommonSearchTextField'
import { ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openFindFriendPage, openMyIdCard } from '../../contactPages'

class CommunityQrcodeAddFriendState extends BasePageState {
  readonly routeName = 'CommunityQrcodeAddFriend'
}

const [Card, Scan] = [images['icon_user_idcard.png'], images['icon_scan_hint.png']]

/** The ways to find new friends. */
export const CommunityQrcodeAddFriend = page(
  (_: object) => new CommunityQrcodeAddFriendState(),
  () => (
    <CommonPage title={localized('添加好友')} className="gap-8">
      <CommonSearchButton hintText={localized('请输入手机号或邮箱')} onPressed={() => void openFindFriendPage()} />
      <button
        type="button"
        className="flex min-h-54 items-center justify-center gap-8 text-14 text-white02 active:opacity-60"
        onClick={() => void openMyIdCard()}
      >
        {localized('我的二维码名片')}
        <Card className="size-24" strokeWidth={1.5} />
      </button>
      <div className="rounded-8 bg-dark03 px-16 py-8">
        <ListRow icon={Scan} title={localized('扫一扫')} note={localized('扫描二维码名片')} onTap={scan} />
      </div>
    </CommonPage>
  ),
)
