import { observer } from 'mobx-react-lite'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { ListRow } from 'qv_common/widgets/ListRow'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'
import { isVerified, type KYCAuthResult } from '../../model/KYCAuthResult'
import { countryText } from '../../utils/countries'
import { maskDocument, maskName, maskOwnAccount } from '../../utils/mask'
import { openKYCManualReviewPage } from '../openPages'

interface Props {
  record: KYCAuthResult
  /** Under review, but free to trade. */
  isPreReviewPassed: boolean
  close: () => void
}

/** What became of the documents that the user has sent. */
export const KYCStatusPage = observer((props: Props) => {
  if (isVerified(props.record.status)) return <Verified {...props} />
  return props.record.status === 3 ? <Failed {...props} /> : <Reviewing {...props} />
})

const [Clock, Shield] = [images['reviewing.png'], images['review_failed.png']]
const column = 'flex flex-col items-center gap-12 pt-60 text-center'

const Reviewing = observer(({ isPreReviewPassed }: Props) => (
  <CommonPage title={localized(isPreReviewPassed ? 'real_name_authentication' : 'verification_pending')}>
    <section className={column}>
      <Clock className="size-80 text-yellow" strokeWidth={1} />
      <h2 className="font-medium text-16 text-white01">
        {localized(isPreReviewPassed ? '系统预审核通过' : 'review_pending')}
      </h2>
      <p className="text-14 text-gray02">{localized(isPreReviewPassed ? '您可开始交易' : 'estimated_time')}</p>
    </section>
  </CommonPage>
))

const Failed = observer(({ record, close }: Props) => {
  const again = () => {
    void openKYCManualReviewPage({ record })
    close()
  }
  return (
    <CommonPage title={localized('id_status_fail')}>
      <section className={column}>
        <Shield className="size-80 text-red" strokeWidth={1} />
        <h2 className="font-medium text-16 text-white01">{localized('id_failed')}</h2>
        <p className="text-pretty text-14 text-white02">{record.failReason}</p>
        <CommonButton className="mt-12 h-48 w-full" onClick={again}>
          {localized('try_again')}
        </CommonButton>
      </section>
    </CommonPage>
  )
})

const Verified = observer(({ record }: Props) => (
  <CommonPage title={localized('verified')}>
    <ListRow title={localized('name')} value={maskName(record.realName)} />
    <ListRow title={localized('account')} value={maskOwnAccount(record.userName)} />
    {record.country && <ListRow title={localized('country/region')} value={countryText(record)} />}
    <ListRow title={localized('id_number')} value={maskDocument(record.cardId)} />
    <h2 className="mt-20 flex min-h-48 items-center font-medium text-18 text-white01">
      {localized('current_features_limits')}
    </h2>
    <ListRow title={localized('deposit')} value={localized('deposit_unlimited')} />
    <ListRow title={localized('withdrawal')} value={localized('withdrawal_unlimited')} />
    <ListRow title={localized('fiat_limits')} value={localized('fiat_limit')} />
  </CommonPage>
))
