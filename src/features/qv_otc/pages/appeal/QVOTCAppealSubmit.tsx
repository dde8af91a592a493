import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { noOtherUser } from 'qv_common/model/currentUser'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextArea } from 'qv_common/widgets/CommonTextArea'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { PictureGrid } from 'qv_common/widgets/PictureGrid'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { sendAppeal } from '../../calls/appeals'
import { openOrderDetailPage } from '../../openPages'
import { Line } from '../../widgets/Line'
import { type AppealType, appealName, appealTypes } from './reasons'

interface Props {
  orderId: string
  /** The appeal to which more is said; without one a new appeal is filed. */
  appealId?: string
  close: (isSent: boolean) => void
}

/** By the order, the appeal that was sent last: an earlier one whose pictures are still on their way is given up. */
const newest = new Map<string, symbol>()

export class QVOTCAppealSubmitState extends PageState {
  type?: AppealType = undefined
  readonly words = new TextController()
  pictures: readonly File[] = []

  constructor(readonly props: Props) {
    super()
  }

  get isComplete(): boolean {
    return !!this.words.text && (!!this.type || this.props.appealId !== undefined)
  }

  async chooseType(): Promise<void> {
    const items = appealTypes.map((identify) => ({ identify, text: appealName(identify) }))
    this.type = (await QVActionDialog.show(items, this.type)) ?? this.type
  }

  /**
   * Sends the pictures, then the words with their paths, also when the user has left the page meanwhile: money hangs on
   * it. What fails leaves everything as it was.
   */
  readonly send = async (): Promise<void> => {
    // The page says that proof is needed.
    if (!this.isComplete || !this.pictures.length) return
    const { orderId, appealId: id, close } = this.props
    const mayHear = noOtherUser()
    const sending = Symbol()
    if (id === undefined) newest.set(orderId, sending)
    // What is said later about an appeal replaces nothing.
    const isWanted = () => id !== undefined || newest.get(orderId) === sending
    const page = {
      get mounted() {
        return isWanted()
      },
    }
    const files = await uploadPictures(this.pictures, { type: '8', page })
    if (!files) {
      // The reason alone tells nothing to who has left: this takes its place.
      if (!this.mounted && mayHear() && isWanted()) CommonToast.show(localized('appeal.not_sent'), { duration: 4000 })
      return
    }
    const params = {
      orderId,
      id,
      appealType: id === undefined ? String(this.type) : undefined,
      content: this.words.text,
      pic: files.map(({ filePath }) => filePath).join(),
    }
    const look = {
      title: localized('order.see_order'),
      // The page left behind shows how things stand, if this one is still there.
      open: () => (this.mounted ? close(true) : openOrderDetailPage({ orderId })),
    }
    if (await sendAppeal(params, { look, showLoading: this.mounted })) close(true)
  }
}

/** A party of an order says what is wrong, with pictures that prove it. */
export const QVOTCAppealSubmit = page(
  (props: Props) => new QVOTCAppealSubmitState(props),
  (page, { orderId, appealId }) => (
    <CommonPage
      title={localized('appeal.submit_appbar_title')}
      useLargeTitle={false}
      centerTitle
      onSubmit={page.send}
      footer={
        <CommonButton type="submit" disabled={!page.isComplete}>
          {localized('appeal.submit_appeal_button')}
        </CommonButton>
      }
    >
      {appealId === undefined && (
        <>
          <Line label={localized('appeal.order_id')}>{orderId}</Line>
          <Line label={localized('appeal.appeal_type')} onTap={() => page.chooseType()}>
            {page.type ? appealName(page.type) : localized('common.choice_default')}
          </Line>
        </>
      )}
      <CommonTextArea
        controller={page.words}
        title={localized('appeal.appeal_remark')}
        placeholder={localized('appeal.remark_placeholder')}
      />
      <PictureGrid
        title={localized('appeal.certification_image')}
        pictures={page.pictures}
        max={3}
        onChange={(pictures) => {
          page.pictures = pictures
        }}
      />
      {!page.pictures.length && <p className="pt-10 text-12 text-gray02">{localized('appeal.needs_picture')}</p>}
    </CommonPage>
  ),
)
