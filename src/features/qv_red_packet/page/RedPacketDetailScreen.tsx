import { observer } from 'mobx-react-lite'
import { channel } from 'platform/channels'
import { PageState, page } from 'platform/PageState'
import { record, text } from 'platform/read'
import { images } from 'qv_common/assets/images'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { localized } from '../common/localized'
import { RedPacketDetail } from '../model/RedPacketDetail'
import { summaryOf } from '../utils/summaryOf'

const ChatUser = record({ user_uid: text })
const Person = images['icon_no_login.png']

class RedPacketDetailState extends PageState {
  /** The viewer's id in the chat. */
  localUserId = ''

  constructor(readonly detail: RedPacketDetail) {
    super()
  }

  override initState(): void {
    channel('com.mirn.parley')
      .invoke('getUserInfo')
      .then((user) => {
        this.localUserId = ChatUser(JSON.parse(text(user))).user_uid
      })
      .catch((error) => console.warn(`The chat's user is not known. ${error}`))
  }

  get isOwner(): boolean {
    return !!this.localUserId && this.localUserId === this.detail.redEnvelopeInfo?.ownerUid
  }

  get accountLine(): string {
    const own = this.detail.grabRedEnvelopeList.find(({ grabUserUid }) => grabUserUid === this.localUserId)
    if (own?.grabAmountStatus === '0') return localized('accounting')
    return own?.grabAmountStatus === '1' ? localized('saved_to_spot_account') : ''
  }
}

/** One red packet: from whom it is, what the viewer got, and who else has taken from it. */
export const RedPacketDetailScreen = page(
  ({ detail }: { detail: unknown }) => new RedPacketDetailState(RedPacketDetail(detail)),
  (page) => {
    const { redEnvelopeInfo: packet, userGrabRedFlag, selfGrabAmount } = page.detail
    return (
      <main className="flex h-full flex-col overflow-y-auto bg-dark02 text-center">
        <header className="rounded-b-[50%_24px] bg-[#e91c41] pb-32 text-[#fadeae]">
          <CommonAppBar useLargeTitle={false} className="bg-transparent text-[#fadeae]" />
          <span className="mx-auto my-12 grid size-60 place-items-center rounded-4 border bg-label text-[#e91c41]">
            <Person className="size-32" />
          </span>
          <h1 className="text-18">{localized('users_redpacket', { '${username}': packet?.ownerName ?? '' })}</h1>
          <p className="mt-8 text-12">{packet?.redPacketDesc}</p>
          {userGrabRedFlag === '1' && (
            <p className="mt-20 font-bold text-35">
              {selfGrabAmount} <small className="font-normal text-14">{packet?.currency}</small>
            </p>
          )}
          <p className="mt-8 text-12">{page.accountLine}</p>
        </header>
        <p className="whitespace-pre-line px-16 py-24 text-12 text-white01">{summaryOf(page.detail, page.isOwner)}</p>
        {(packet?.toGroupId || page.isOwner) && <Grabs detail={page.detail} />}
      </main>
    )
  },
)

const Grabs = observer(({ detail: { redEnvelopeInfo: packet, grabRedEnvelopeList } }: { detail: RedPacketDetail }) => (
  <ul className="divide-y divide-dark04 border-dark04 border-y px-16 text-16 text-white01">
    {grabRedEnvelopeList.map((one) => (
      <li key={one.grabUserUid} className="flex items-center justify-between py-12 text-left">
        <span>
          {one.grabUserName}
          <small className="mt-4 block text-12 text-gray01">{QVDateUtils.formatTimestamp(Number(one.grabTime))}</small>
        </span>
        <span className="text-right">
          {one.grabAmount}
          {packet?.currency}
          {one.bestLuckFlag === '1' && packet?.status === '0' && packet.toGroupId && (
            <small className="mt-4 block text-12 text-yellow">{localized('best_lucky')}</small>
          )}
        </span>
      </li>
    ))}
  </ul>
))
