import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { images } from 'qv_common/assets/images'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { localized } from '../../assets/localized'
import { UserInfoBinding } from '../../calls/UserInfoBinding'
import { certificates, type KYCAuthResult } from '../../model/KYCAuthResult'
import { openKYCUploadIDPhotoPage } from '../../openPages'
import { type Country, chooseCountry, noCountry } from './countries'
import { IdentityForm, leaveForm, takeLeftForm } from './IdentityForm'

interface Props {
  /** What the exchange knows already. */
  record: KYCAuthResult
  country?: Country
}

export class KYCManualReviewPageState extends PageState {
  readonly form: IdentityForm

  constructor({ record, country = noCountry }: Props) {
    super()
    this.form = takeLeftForm() ?? new IdentityForm(record, country)
  }

  override initState(): void {
    this.own(QVUserInfoManager.sharedInstance.addObserver({ didLogout: () => leaveForm(this.form) }))
    this.own(
      UserInfoBinding.instance.addObserver({
        didChangeCountryCode: ({ name, code }) => {
          this.form.country = { country: name, countryCode: code }
        },
      }),
    )
  }

  async chooseCountry(): Promise<void> {
    this.form.country = await chooseCountry()
  }

  get problem() {
    const { country, name, number } = this.form
    if (!country.country) return 'input_select_coutry_hint'
    if (!name.text) return 'input_name_hint'
    if (!number.text) return 'input_id_number_hint'
    if (!/^[a-zA-Z0-9]+$/.test(number.text) && !/[/()·]/.test(number.text)) return '请删除特殊字符并重新提交'
    return undefined
  }

  async next(): Promise<void> {
    if (this.problem) CommonToast.show(localized(this.problem))
    else void openKYCUploadIDPhotoPage({ form: this.form })
  }
}

/** Who the user is, before the photos that prove it. */
export const KYCManualReviewPage = page(
  (props: Props) => new KYCManualReviewPageState(props),
  (page) => (
    <CommonPage title={localized('real_name_authentication')} className="gap-8" onSubmit={() => page.next()}>
      <CountryField name={page.form.country.country} onTap={() => page.chooseCountry()} />
      <CommonTextField
        title={localized('name')}
        placeholder={localized('input_name_hint')}
        controller={page.form.name}
        autoComplete="name"
        enterKeyHint="next"
      />
      <CommonTextField
        title={localized('id_number')}
        placeholder={localized('input_id_number_hint')}
        controller={page.form.number}
        autoComplete="off"
        autoCapitalize="characters"
      />
      <h2 className="mt-12 flex min-h-40 items-center font-medium text-14 text-gray02">
        {localized('valid_document')}
      </h2>
      <ChoiceRows
        options={page.form.types.map((value) => ({ value, title: localized(certificates[value]) }))}
        chosen={page.form.type}
        onChoice={(type) => page.form.choose(type)}
      />
      <SubmitButton>{localized('next')}</SubmitButton>
    </CommonPage>
  ),
)

const Down = images['icon_arrow_bottom.png']

const CountryField = observer(({ name, onTap }: { name: string; onTap: () => void }) => (
  <div>
    <p className="flex min-h-40 items-center font-medium text-14 text-gray02">{localized('nationality')}</p>
    <button
      type="button"
      className="flex h-50 w-full items-center justify-between rounded-4 bg-dark03 px-10 text-left text-16 text-white01"
      onClick={onTap}
    >
      {name || <span className="text-dark06">{localized('input_select_coutry_hint')}</span>}
      <Down className="size-16 text-gray02" />
    </button>
  </div>
))
