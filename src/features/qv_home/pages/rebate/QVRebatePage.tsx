import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { settings } from 'platform/settings'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { withLoading } from 'qv_common/network/withLoading'
import { InvitationState } from 'qv_common/utils/InvitationState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { PosterBanner } from 'qv_trade_base/widgets/PosterBanner'
import { createRef } from 'react'
import { localized } from '../../assets/localized'
import { RebateBackground } from './RebateBackground'

export class QVRebatePageState extends InvitationState {
  override readonly routeName = 'QVRebatePage'
  readonly poster = createRef<HTMLElement>()
  readonly domain = defaultQVCacheManager.getData('visitBaseDomain', '') || settings.domain

  /** A poster whose code leads nowhere invites nobody: what did not come at first is asked for once more. */
  readonly share = async (): Promise<void> => {
    if (!this.inviteLink) await withLoading(true, () => this.load())
    if (!this.inviteLink) CommonToast.show(commonLocalized('network_connect_fail'))
    else if (this.poster.current) CommonShareDialog.show(this.poster.current)
  }
}

/** Invites friends with a poster that bears the user's code. */
export const QVRebatePage = page(
  () => new QVRebatePageState(),
  (page) => (
    <CommonPage
      title={localized('邀请返佣')}
      centerTitle
      useLargeTitle={false}
      className="px-20 pt-10 pb-10"
      footer={<CommonButton onClick={page.share}>{localized('分享')}</CommonButton>}
    >
      <Poster page={page} />
    </CommonPage>
  ),
)

const Poster = observer(({ page: { poster, domain, inviteCode, inviteLink } }: { page: QVRebatePageState }) => (
  <article ref={poster} className="relative h-598 overflow-hidden rounded-8 text-label outline outline-dark04">
    <RebateBackground className="absolute inset-0 size-full" />
    <div className="relative px-24 pt-64">
      {/* As large as the domain's length allows. */}
      <p
        className="w-fit whitespace-nowrap bg-linear-to-r from-[#ffe3d4] via-[#cb8260] to-[#c8886b] bg-clip-text font-bold text-transparent leading-[1.2]"
        style={{ fontSize: `calc(${Math.min(62, 500 / domain.length)} * var(--spacing))` }}
      >
        {domain}
      </p>
      <p className="pt-8 text-18 text-[#d6a088] text-pretty">{localized('多年来服务全球用户')}</p>
      <p className="pt-40 text-14">{localized('邀请码')}</p>
      <p className="min-h-34 break-all pt-2 font-medium text-28">{inviteCode}</p>
    </div>
    <PosterBanner link={inviteLink} className="absolute inset-x-0 bottom-0 h-104" />
  </article>
))
