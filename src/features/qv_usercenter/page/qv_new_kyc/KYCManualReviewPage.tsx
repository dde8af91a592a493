import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { images } from 'qv_common/assets/images'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonForm, SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../common/localized'
import { type CertificateType, certificates, type KYCAuthResult } from '../../model/KYCAuthResult'
import { type Country, chooseCountry, countryText } from '../../utils/countries'
import { openKYCUploadIDPhotoPage } from '../openPages'

export class KYCManualReviewPageState extends PageState {
  readonly name = new TextController()
  readonly number = new TextController()
  country: Country = { country: '', countryCode: '' }
  private chosen: CertificateType

  constructor(record: KYCAuthResult) {
    super()
    this.name.text = record.realName
    this.number.text = record.cardId
    this.chosen = record.cardType in certificates ? (Number(record.cardType) as CertificateType) : 0
    if (record.status === 3) this.country = record
  }

  /** At home an identity card is the only document. */
  get types(): CertificateType[] {
    return this.country.countryCode === '+86' ? [0] : [0, 3, 4]
  }

  get type(): CertificateType {
    return this.types.includes(this.chosen) ? this.chosen : 0
  }

  choose(type: CertificateType): void {
    this.chosen = type
  }

  async chooseCountry(): Promise<void> {
    this.country = (await chooseCountry()) ?? this.country
  }

  get problem() {
    const number = this.number.text
    if (!this.country.countryCode) return 'input_select_coutry_hint'
    if (!this.name.text) return 'input_name_hint'
    if (!number) return 'input_id_number_hint'
    if (!/^[a-zA-Z0-9]+$/.test(number) && !/[/()·]/.test(number)) return '请删除特殊字符并重新提交'
    return undefined
  }

  async next(): Promise<void> {
    if (this.problem) return CommonToast.show(localized(this.problem))
    const { country, countryCode } = this.country
    void openKYCUploadIDPhotoPage({
      identity: {
        ...{ country, countryCode, realName: this.name.text, cardId: this.number.text },
        cardType: String(this.type),
      },
    })
  }
}

interface Props {
  record: KYCAuthResult
}

/** Who the user is, before the photos that prove it. */
export const KYCManualReviewPage = page(
  ({ record }: Props) => new KYCManualReviewPageState(record),
  (page) => (
    <main className="flex h-full flex-col bg-dark02">
      <CommonAppBar title={localized('real_name_authentication')} />
      <CommonForm className="gap-8" onSubmit={() => page.next()}>
        <CountryField country={page.country} onTap={() => page.chooseCountry()} />
        <CommonTextField
          title={localized('name')}
          placeholder={localized('input_name_hint')}
          controller={page.name}
          enterKeyHint="next"
        />
        <CommonTextField
          title={localized('id_number')}
          placeholder={localized('input_id_number_hint')}
          controller={page.number}
          autoCapitalize="characters"
        />
        <h2 className="mt-12 flex min-h-40 items-center font-medium text-14 text-gray02">
          {localized('valid_document')}
        </h2>
        <ChoiceRows
          options={page.types.map((value) => ({ value, title: localized(certificates[value]) }))}
          chosen={page.type}
          onChoice={(type) => page.choose(type)}
        />
        <SubmitButton>{localized('next')}</SubmitButton>
      </CommonForm>
    </main>
  ),
)

const Down = images['icon_arrow_bottom.png']

const CountryField = observer(({ country, onTap }: { country: Country; onTap: () => void }) => (
  <div>
    <p className="flex min-h-40 items-center font-medium text-14 text-gray02">{localized('nationality')}</p>
    <button
      type="button"
      className="flex h-50 w-full items-center justify-between rounded-4 bg-dark03 px-10 text-left text-16 text-white01"
      onClick={onTap}
    >
      {countryText(country) || <span className="text-dark06">{localized('input_select_coutry_hint')}</span>}
      <Down className="size-16 text-gray02" />
    </button>
  </div>
))
