import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { InvitationState } from 'qv_common/utils/InvitationState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { copied } from '../../actions/copied'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { showInvitation } from './FinanceShareDialog'

const Overview = images['icon_convert_data_overview.png']
const Info = images['icon_convert_info.png']
const Invite = images['icon_convert_invite_reaction.png']
const Poster = images['icon_convert_qr_share_poster.png']

const explainQuota = () =>
  void QVCommonHintDialog.show({
    title: localized('可用兑换额度'),
    content: localized('您未使用的待审计USDT兑换USDT的额度'),
  })

const Copied = observer(({ label, shown, text }: { label: string; shown: string; text: string }) => (
  <p className="flex min-h-60 items-center gap-8 text-14 text-gray02 not-last:border-dark04 not-last:border-b">
    <span className="shrink-0">{label}</span>
    <b className="min-w-0 flex-1 break-all text-right font-bold text-white01">{shown}</b>
    <button
      type="button"
      aria-label={`${localized('复制')} ${label}`}
      disabled={!text}
      className="-mr-12 min-h-44 shrink-0 px-12 text-main disabled:text-gray01"
      onClick={() => void copied(text)}
    >
      {localized('复制')}
    </button>
  </p>
))

/** Friends who sign up with the user's code bring quota for conversions. */
export const FinanceConvertInvitationPage = page(
  (_: { quota: string }) => new InvitationState(),
  ({ inviteCode, inviteLink }, { quota }) => (
    <CommonPage title={localized('获取兑换额度')} useLargeTitle={false} centerTitle>
      <h2 className="flex h-57 items-center gap-8 font-medium text-16">
        <Overview className="size-24 text-gray02" />
        {localized('数据总览')}
      </h2>
      <button type="button" className="flex min-h-32 items-center gap-4 text-14 text-gray02" onClick={explainQuota}>
        {localized('可用兑换额度')}
        <Info className="size-14" />
      </button>
      <p className="border-dark04 border-b pb-16 text-14">
        <span className="font-bold text-22">{quota}</span> USDT
      </p>
      <h2 className="flex items-center gap-8 pt-24 font-medium text-16">
        <Invite className="size-24 shrink-0 text-gray02" />
        {localized('邀请好友  获取兑换额度')}
      </h2>
      <p className="py-12 text-12 text-gray02 leading-normal">
        {localized('通过邀请好友参与合约交易，获取兑换额度解锁待审计资产及 QV 奖励')}
      </p>
      <div className="rounded-4 bg-dark03 px-12">
        <Copied label={localized('邀请码')} shown={inviteCode} text={inviteCode} />
        <Copied label={localized('邀请链接')} shown={inviteLink && `https://...=${inviteCode}`} text={inviteLink} />
      </div>
      <CommonButton
        className="mt-24 flex h-44 w-full items-center justify-center gap-8"
        disabled={!inviteLink}
        onClick={() => showInvitation({ inviteCode, inviteLink })}
      >
        <Poster className="size-20" />
        {localized('生成邀请海报')}
      </CommonButton>
    </CommonPage>
  ),
)
