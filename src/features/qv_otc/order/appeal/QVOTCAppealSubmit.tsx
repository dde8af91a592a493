import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { CommonTextArea } from 'qv_common/widgets/CommonTextArea'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { PictureGrid } from 'qv_common/widgets/PictureGrid'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../common/localized'
import { Line } from '../../component/Line'
import { OTCFrame } from '../../component/OTCFrame'
import { sendOnce } from '../../utils/sendOnce'
import { type AppealType, appealName, appealTypes } from './QVOTCAppealItem'

interface Props {
  orderId: string
  /** The appeal to which more is said; without one a new appeal is filed. */
  appealId?: string
  close: (isSent: boolean) => void
}

export class QVOTCAppealSubmitState extends PageState {
  type?: AppealType = undefined
  readonly words = new TextController()
  pictures: readonly File[] = []

  constructor(readonly props: Props) {
    super()
  }

  get isComplete(): boolean {
    return !!this.words.text && (!!this.type || !!this.props.appealId)
  }

  async chooseType(): Promise<void> {
    const items = appealTypes.map((identify) => ({ identify, text: appealName(identify) }))
    this.type = (await QVActionDialog.show(items, this.type)) ?? this.type
  }

  /** Sends the pictures, then the words with their paths. What fails leaves everything as it was. */
  async send(): Promise<void> {
    if (!this.pictures.length) {
      CommonToast.show(localized('appeal.needs_picture'))
      return
    }
    const { orderId, appealId: id, close } = this.props
    const files = await uploadPictures(this.pictures, { type: '8', page: this })
    const paths = files?.flatMap(({ filePath }) => filePath ?? []) ?? []
    if (paths.length !== this.pictures.length) {
      if (files) CommonToast.show(localized('appeal.upload_failed'))
      return
    }
    const about = id ? { id } : { appealType: String(this.type) }
    const params = { orderId, ...about, content: this.words.text, pic: paths.join() }
    // The page left behind shows how things stand.
    const look = { title: localized('order.see_order'), open: () => close(true) }
    const isSent = await sendOnce(id ? 'submitAppealDetail' : 'applyAppeal', params, () => true, {
      look,
      saysDone: true,
    })
    if (isSent) close(true)
  }
}

/** A party of an order says what is wrong, with pictures that prove it. */
export const QVOTCAppealSubmit = page(
  (props: Props) => new QVOTCAppealSubmitState(props),
  (page, { orderId, appealId }) => (
    <OTCFrame
      title={localized('appeal.submit_appbar_title')}
      button={localized('appeal.submit_appeal_button')}
      disabled={!page.isComplete}
      onButton={() => page.send()}
    >
      {!appealId && (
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
    </OTCFrame>
  ),
)
