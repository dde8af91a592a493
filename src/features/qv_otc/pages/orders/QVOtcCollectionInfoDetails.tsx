import { observer } from 'mobx-react-lite'
import { copy } from 'qv_common/utils/copy'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { localized } from '../../assets/localized'
import type { QVOtcPayWay } from '../../calls/accounts'
import { masked } from '../../model/OTCFormatter'
import type { QVOtcUserAccount } from '../../model/QVOtcUserAccount'
import { payWayName } from '../../stores/QVOtcPayWayStore'

interface Props {
  account?: QVOtcUserAccount
  payWay?: QVOtcPayWay
  isMasked: boolean
}

type Key = Parameters<typeof localized>[0]
/** What an account consists of, in the order in which a bank's form asks for it. */
type Entry = [caption: Key, field: 'bankName' | 'address' | 'account' | 'swftCode' | 'realName' | 'signleAddress']

const bankAbroad: Entry[] = [
  ['payment.bank_card_name', 'bankName'],
  ['order.bank_card_address', 'address'],
  ['order.bank_card_account', 'account'],
  ['order.swift_code', 'swftCode'],
  ['order.payee_name', 'realName'],
  ['order.payee_address', 'signleAddress'],
]
const meeting: Entry[] = [
  ['order.trading_city', 'realName'],
  ['order.transaction_description', 'account'],
]
const other: Entry[] = [
  ['order.payee_name', 'realName'],
  ['order.remittance_address', 'account'],
]

/** All about the account to which the money goes. */
export const QVOtcCollectionInfoDetails = observer(({ account, payWay, isMasked }: Props) => (
  <CommonPage title={`${payWayName(payWay)}${localized('order.details')}`} useLargeTitle={false}>
    {(payWay?.type === 2 ? bankAbroad : account?.type === 16 ? meeting : other).map(([caption, field]) => {
      const text = account?.[field] ?? ''
      const isHidden = isMasked && field !== 'bankName' && !(field === 'address' && payWay?.type === 2)
      return (
        <div key={field}>
          <h2 className="flex min-h-48 items-center text-14 text-gray02">{localized(caption)}</h2>
          <button
            type="button"
            disabled={isHidden || !text}
            className="min-h-48 w-full break-words rounded-4 bg-dark03 px-12 py-8 text-left text-14"
            onClick={() => copy(text, localized('order.copy_complete'))}
          >
            {isHidden ? masked(text) : text || '--'}
          </button>
        </div>
      )
    })}
    <p className="mt-30 rounded-4 bg-dark03 p-12 text-14 text-gray02">
      {localized('order.click_to_copy_account_info')}
    </p>
  </CommonPage>
))
