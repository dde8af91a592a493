import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { untilDone } from 'platform/timer'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { unasked } from 'qv_common/network/unasked'
import { Newest } from 'qv_common/utils/Newest'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import { localized } from '../../assets/localized'
import { getAppeal, getStatements, type QVOTCAppealItem, type QVOTCAppealReplyItem } from '../../calls/appeals'
import { openAppealSubmit } from '../../openPages'
import { Line } from '../../widgets/Line'
import { OTCAvatar } from '../../widgets/OTCAvatar'
import { showPicture } from '../../widgets/showPicture'
import { appealName } from './reasons'

class QVOTCAppealDetailState extends PageState {
  appeal?: QVOTCAppealItem = undefined
  statements?: readonly QVOTCAppealReplyItem[] = undefined
  failed = false
  readonly #newest = new Newest()

  constructor(private readonly orderId: string) {
    super()
  }

  override initState(): void {
    // Back from saying more, and when the answer to that comes late or never.
    this.whileVisible(
      () => [moneyMoves.count],
      () => {
        this.#newest.change()
        if (this.appeal) return untilDone(3000, () => unasked(this.loadStatements))
        void this.load()
      },
    )
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const reply = await getAppeal(this.orderId)
    this.appeal = reply?.otcAppeal ?? this.appeal
    this.failed = !reply
    if (this.appeal) await this.loadStatements()
  }

  private readonly loadStatements = async (): Promise<boolean> => {
    const counts = this.#newest.ask()
    const statements = await getStatements(this.orderId)
    if (counts()) {
      this.statements = statements ?? this.statements
      this.failed = !statements
    }
    return !!statements
  }
}

/** What both sides have said about an order that is under appeal. */
export const QVOTCAppealDetail = page(
  ({ orderId }: { orderId: string }) => new QVOTCAppealDetailState(orderId),
  (page, { orderId }) => {
    const { appeal, statements, failed } = page
    return (
      <CommonPage
        title={localized('appeal.detail_appbar_title')}
        useLargeTitle={false}
        centerTitle
        footer={
          appeal && (
            <CommonButton onClick={() => void openAppealSubmit({ orderId, appealId: String(appeal.id ?? '') })}>
              {localized('appeal.submit_appeal_button')}
            </CommonButton>
          )
        }
      >
        {appeal && (
          <>
            <Line label={localized('appeal.order_id')}>{orderId}</Line>
            <Line label={localized('appeal.appeal_type')}>{appealName(appeal.appealType)}</Line>
          </>
        )}
        {statements?.map((one) => (
          <Statement key={one.id} statement={one} />
        ))}
        {failed && <CommonStatusView status="networkError" onRetry={page.load} />}
      </CommonPage>
    )
  },
)

const Statement = observer(({ statement }: { statement: QVOTCAppealReplyItem }) => {
  const { nickName, role, roleName, createTimeShow, content, images } = statement
  const pictures = images.split(',').filter(Boolean)
  return (
    <article className="flex flex-col gap-10 border-dark04 border-b py-16">
      <header className="flex items-center gap-10">
        <OTCAvatar name={nickName} className="size-42 text-18" />
        <div>
          <p className="flex items-center gap-8 font-medium">
            {nickName}
            <span className={`rounded-2 bg-dark04 px-6 py-2 text-10 ${role === 1 ? 'text-red' : 'text-green'}`}>
              {roleName}
            </span>
          </p>
          <p className="text-12 text-gray02">{createTimeShow}</p>
        </div>
      </header>
      <p className="whitespace-pre-line break-words">{content}</p>
      {pictures.length > 0 && (
        <div className="grid grid-cols-3 gap-10">
          {pictures.map((url, index) => {
            const title = `${localized('appeal.certification_image')} ${index + 1}`
            return (
              <button
                key={url + index}
                type="button"
                aria-label={title}
                className="aspect-square overflow-hidden rounded-4 bg-dark03"
                onClick={() => showPicture(url, title)}
              >
                <CommonImage src={url} className="size-full object-cover" />
              </button>
            )
          })}
        </div>
      )}
    </article>
  )
})
