import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { textOrEmpty } from 'platform/read'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { closeWithAccount } from '../../actions/closeWithAccount'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { UserInfoUtils } from '../../calls/chatSdk'
import { RedPacketDetail } from '../../model/RedPacketDetail'
import { summaryOf } from '../../model/summaryOf'
import { openRecords } from '../../openPages'
import { PLAvatar } from './PLAvatar'

const [ByChance, Best, Arrow] = [images['icon_ping.png'], images['icon_best_lucky.png'], images['red_packet_arrow.png']]

class RedPacketDetailState extends PageState {
  /** The viewer's id in the chat. */
  localUserId = ''

  constructor(readonly detail: RedPacketDetail) {
    super()
  }

  override initState(): void {
    closeWithAccount(this)
    UserInfoUtils.getUserInfo()
      .then(({ user_uid }) => {
        this.localUserId = textOrEmpty(user_uid)
      })
      .catch((error) => console.warn(`The chat's user is not known. ${error}`))
  }

  get isOwner(): boolean {
    return !!this.localUserId && this.localUserId === this.detail.redEnvelopeInfo?.ownerUid
  }

  /** Where the viewer's own share is: "0" on its way, "1" in the spot account. */
  get shareStatus(): string | undefined {
    const { localUserId, detail } = this
    return detail.grabRedEnvelopeList.find(({ grabUserUid }) => localUserId && grabUserUid === localUserId)
      ?.grabAmountStatus
  }
}

const titles: Record<string, 'users_withgold_redpacket' | 'users_deduction_redpacket'> = {
  '3': 'users_withgold_redpacket',
  '4': 'users_deduction_redpacket',
}

/** One red packet: from whom it is, what the viewer got, and who else has taken from it. */
export const RedPacketDetailScreen = page(
  ({ detail }: { detail: unknown }) => new RedPacketDetailState(RedPacketDetail(detail)),
  (page) => {
    const { redEnvelopeInfo: packet } = page.detail
    const couponTitle = titles[packet?.type ?? '']
    return (
      <main className="flex h-full flex-col overflow-y-auto wrap-anywhere bg-dark02 text-center">
        <header className="shrink-0 rounded-b-[50%_24px] bg-[#c41635] pb-32 text-[#fadeae]">
          <CommonAppBar
            useLargeTitle={false}
            className="bg-transparent text-[#fadeae]!"
            actions={
              !couponTitle && (
                <AppBarButton className="font-semibold text-16" onClick={() => openRecords()}>
                  {localized('redpacket_record')}
                </AppBarButton>
              )
            }
          />
          <span className="mx-auto my-12 block w-fit rounded-4 border border-[#fadeae] bg-label">
            <PLAvatar
              userId={packet?.ownerUid ?? ''}
              fileName={packet?.ownerAvatarFileName ?? ''}
              className="size-60"
            />
          </span>
          <h1 className="flex items-center justify-center gap-6 px-16 text-18">
            {localized(couponTitle ?? 'users_redpacket', { '${username}': packet?.ownerName ?? '' })}
            {packet?.type === '1' && <ByChance className="size-18 shrink-0" />}
          </h1>
          <p className="mt-8 px-16 text-12">{packet?.redPacketDesc}</p>
          {page.detail.userGrabRedFlag === '1' && <OwnShare page={page} isCoupon={!!couponTitle} />}
        </header>
        <p className="mt-42 whitespace-pre-line px-16 pb-20 text-12 text-white01">
          {summaryOf(page.detail, page.isOwner)}
        </p>
        {(packet?.toGroupId || page.isOwner) && <Grabs detail={page.detail} />}
      </main>
    )
  },
)

const OwnShare = observer(({ page, isCoupon }: { page: RedPacketDetailState; isCoupon: boolean }) => {
  const { selfGrabAmount, redEnvelopeInfo: packet } = page.detail
  return (
    <>
      <p className="mt-20 font-bold text-35">
        {selfGrabAmount} <small className="font-normal text-14">{packet?.currency}</small>
      </p>
      {isCoupon && <p className="mt-8 text-12">{localized('前往福利中心查看')}</p>}
      {page.shareStatus === '0' && <p className="mt-8 text-12">{localized('accounting')}</p>}
      {page.shareStatus === '1' && !isCoupon && (
        <p className="mt-8 flex items-center justify-center text-12">
          {localized('saved_to_spot_account')}
          <Arrow className="size-12" />
        </p>
      )}
    </>
  )
})

const Grabs = observer(({ detail: { redEnvelopeInfo: packet, grabRedEnvelopeList } }: { detail: RedPacketDetail }) => (
  <ul className="divide-y divide-dark04 border-dark04 border-y px-16 text-16 text-white01">
    {grabRedEnvelopeList.map((one) => (
      <li key={one.grabUserUid} className="flex items-center gap-12 py-12 text-left">
        <PLAvatar userId={one.grabUserUid} fileName={one.grabUserAvatarFileName} className="size-42" />
        <span className="min-w-0 grow break-words">
          {one.grabUserName}
          <small className="mt-4 block text-12 text-gray02">
            {QVDateUtils.formatTimestamp(Number(one.grabTime || 0))}
          </small>
        </span>
        <span className="shrink-0 text-right">
          {one.grabAmount}
          {packet?.currency}
          {one.bestLuckFlag === '1' && packet?.status === '0' && packet.toGroupId && (
            <small className="mt-4 flex items-center justify-end gap-4 text-14 text-yellow">
              <Best className="size-14" />
              {localized('best_lucky')}
            </small>
          )}
        </span>
      </li>
    ))}
  </ul>
))
