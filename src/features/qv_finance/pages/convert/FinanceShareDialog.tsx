import { observer } from 'mobx-react-lite'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { images } from 'qv_trade_base/assets/images'
import { PosterBanner } from 'qv_trade_base/widgets/PosterBanner'
import { localized } from '../../assets/localized'

const Background = images['share_trans_bg.png']

interface Props {
  inviteCode: string
  inviteLink: string
}

const Invitation = observer(({ inviteCode, inviteLink }: Props) => (
  <article className="relative mx-auto h-448 w-300 overflow-hidden rounded-8 text-14 text-label">
    <Background className="absolute inset-0 size-full" />
    <div className="relative px-25 pt-36">
      <p className="w-fit bg-linear-to-r from-[#f7e3b0] to-[#c99a4b] bg-clip-text font-medium text-transparent">
        {inviteLink.replace(/^https?:\/\//, '').split('/')[0]}
      </p>
      <h2 className="text-balance pt-12 font-bold text-26 leading-[1.25]">{localized('邀请好友  获取兑换额度')}</h2>
      <p className="pt-32">{localized('邀请码')}</p>
      <p className="break-all font-bold text-32">{inviteCode}</p>
    </div>
    <PosterBanner link={inviteLink} className="absolute inset-x-0 bottom-0 h-100" />
  </article>
))

/** A poster that invites friends, with ways to pass it on. */
export const showInvitation = (props: Props): void => CommonShareDialog.show(<Invitation {...props} />)
