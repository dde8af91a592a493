import { page } from 'platform/PageState'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { Search, SearchRows } from 'qv_common/widgets/SearchRows'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { getBankList, type QVBankModel } from '../../calls/accounts'

const Bank = images['icon_pay_way_default.png']

interface Props {
  isVietnam: boolean
  close: (bank?: QVBankModel) => void
}

/** Picks a bank. */
export const QVBankSearchPage = page(
  ({ isVietnam }: Props) => {
    // The list is asked for once, and searched here.
    let banks: readonly QVBankModel[] | undefined
    return new Search(async (word) => {
      banks ??= await getBankList(isVietnam)
      return banks?.filter(({ name }) => name.toLowerCase().includes(word.trim().toLowerCase()))
    })
  },
  (search, { close }) => (
    <SearchRows
      search={search}
      hintText={localized('银行名称')}
      title={localized('payment.select_bank')}
      label={({ name }) => name}
      icon={({ img }) => (
        <CommonImage src={img} className="size-24 shrink-0" placeholder={<Bank className="size-24 shrink-0" />} />
      )}
      onChoice={close}
      withoutAll
    />
  ),
)
