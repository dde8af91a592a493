import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { UserInfoBinding } from '../../calls/UserInfoBinding'
import { isVerified, type KYCAuthResult } from '../../model/KYCAuthResult'
import { maskDocument, maskName, maskOwnAccount } from '../../model/mask'
import { openKYCManualReviewPage } from '../../openPages'
import { type Country, chooseCountry, countryText } from './countries'

interface Props {
  record: KYCAuthResult
  /** Under review, but free to trade. */
  isPreReviewPassed: boolean
}

export class KYCStatusPageState extends PageState {
  country: Country
  /** Verified in days when nobody was asked for a country. */
  readonly lacksCountry: boolean

  constructor(readonly record: KYCAuthResult) {
    super()
    this.country = record
    this.lacksCountry = record.status === 2 && !record.country
  }

  override initState(): void {
    if (!this.lacksCountry) return
    this.own(
      UserInfoBinding.instance.addObserver({
        didChangeCountryCode: ({ name, code }) => {
          this.country = { country: name, countryCode: code }
        },
      }),
    )
  }

  async chooseCountry(): Promise<void> {
    this.country = await chooseCountry()
  }

  tryAgain(): void {
    const { countryCode } = this.country
    void openKYCManualReviewPage({
      record: this.record,
      country: { country: countryText(this.country), countryCode },
    })
  }
}

/** What became of the documents that the user has sent. */
export const KYCStatusPage = page(
  ({ record }: Props) => new KYCStatusPageState(record),
  (page, { record: { status }, isPreReviewPassed }) => {
    if (isVerified(status)) return <Verified page={page} />
    if (status === 3) return <Failed page={page} />
    return isPreReviewPassed ? <Reviewing state="passed" /> : <Reviewing state="pending" />
  },
)

const [Clock, Shield] = [images['reviewing.png'], images['review_failed.png']]
const column = 'flex flex-col items-center gap-12 pt-60 text-center'

const reviews = {
  pending: { title: 'verification_pending', state: 'review_pending', note: 'estimated_time' },
  passed: { title: 'real_name_authentication', state: '系统预审核通过', note: '您可开始交易' },
} as const

const Reviewing = observer(({ state }: { state: keyof typeof reviews }) => (
  <CommonPage title={localized(reviews[state].title)}>
    <section className={column}>
      <Clock className="size-80 text-yellow" strokeWidth={1} />
      <h2 className="font-medium text-16 text-white01">{localized(reviews[state].state)}</h2>
      <p className="text-14 text-gray02">{localized(reviews[state].note)}</p>
    </section>
  </CommonPage>
))

const Failed = observer(({ page }: { page: KYCStatusPageState }) => (
  <CommonPage title={localized('id_status_fail')}>
    <section className={column}>
      <Shield className="size-80 text-red" strokeWidth={1} />
      <h2 className="font-medium text-16 text-white01">{localized('id_failed')}</h2>
      <p className="text-pretty text-14 text-white02">{page.record.failReason}</p>
      <CommonButton className="mt-12 h-48 w-full" onClick={() => page.tryAgain()}>
        {localized('try_again')}
      </CommonButton>
    </section>
  </CommonPage>
))

const Verified = observer(({ page }: { page: KYCStatusPageState }) => (
  <CommonPage title={localized('verified')}>
    <ListRow title={localized('name')} value={maskName(page.record.realName)} />
    <ListRow title={localized('account')} value={maskOwnAccount(page.record.userName)} />
    <ListRow
      title={localized('country/region')}
      value={countryText(page.country)}
      onTap={page.lacksCountry ? () => void page.chooseCountry() : undefined}
    />
    <ListRow title={localized('id_number')} value={maskDocument(page.record.cardId)} />
    <h2 className="mt-20 flex min-h-48 items-center font-medium text-18 text-white01">
      {localized('current_features_limits')}
    </h2>
    <ListRow title={localized('deposit')} value={localized('deposit_unlimited')} />
    <ListRow title={localized('withdrawal')} value={localized('withdrawal_unlimited')} />
    <ListRow title={localized('fiat_limits')} value={localized('fiat_limit')} />
  </CommonPage>
))
