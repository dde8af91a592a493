import { PageState, page } from 'platform/PageState'
import type { Id } from 'platform/read'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextArea } from 'qv_common/widgets/CommonTextArea'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { PictureGrid } from 'qv_common/widgets/PictureGrid'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { report } from '../../calls/people'

interface Props {
  userId: Id
  close: () => void
}

const types = { '1': 'report.type_one', '2': 'report.type_two', '3': 'report.type_three' } as const
type ReportType = keyof typeof types

export class OTCReportPageState extends PageState {
  type: ReportType = '1'
  readonly description = new TextController()
  readonly contact = new TextController()
  pictures: readonly File[] = []

  constructor(private readonly props: Props) {
    super()
  }

  get isComplete(): boolean {
    return !!this.description.text && !!this.contact.text && this.pictures.length > 0
  }

  /** Sends the pictures, then the words with their paths. What fails leaves everything as it was. */
  readonly send = async (): Promise<void> => {
    const files = await uploadPictures(this.pictures, { type: '8', page: this })
    if (!files) return
    const params = {
      type: this.type,
      descr: this.description.text,
      contract: this.contact.text,
      reportedUserId: String(this.props.userId),
      attachments: files.map(({ filePath }) => filePath).join(),
    }
    if (await report(params)) this.props.close()
  }
}

/** Tells the exchange what somebody has done, with pictures that prove it. */
export const OTCReportPage = page(
  (props: Props) => new OTCReportPageState(props),
  (page) => (
    <CommonPage
      title={localized('report.title')}
      useLargeTitle={false}
      centerTitle
      onSubmit={page.send}
      footer={
        <CommonButton type="submit" disabled={!page.isComplete}>
          {localized('report.submit')}
        </CommonButton>
      }
    >
      <p className="-mx-16 border-dark01 border-b-8 px-16 pb-12 text-12 text-gray02">{localized('report.tip')}</p>
      <h2 className="pt-16 pb-4 font-medium text-14 text-gray02">{localized('report.type')}</h2>
      <ChoiceRows
        options={(Object.keys(types) as ReportType[]).map((value) => ({ value, title: localized(types[value]) }))}
        chosen={page.type}
        onChoice={(type) => {
          page.type = type
        }}
      />
      <CommonTextArea
        controller={page.description}
        title={localized('report.description_of_specific')}
        placeholder={localized('report.description_of_specific_hint')}
        rows={5}
        maxLength={800}
      />
      <CommonTextField
        controller={page.contact}
        title={localized('report.your_contact_information')}
        placeholder={localized('report.your_contact_information_hint')}
        inputMode="tel"
        enterKeyHint="done"
      />
      <PictureGrid
        title={localized('report.report_voucher_picture') + localized('report.up_nine_picture')}
        pictures={page.pictures}
        max={9}
        mayRemove
        onChange={(pictures) => {
          page.pictures = pictures
        }}
      />
    </CommonPage>
  ),
)
