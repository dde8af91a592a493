import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { ChoiceField } from 'qv_common/widgets/AmountField'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonTabsPage, type Tab } from 'qv_common/widgets/CommonTabsPage'
import { PageContent } from 'qv_common/widgets/PageContent'
import { fiatPriceAsTold } from 'qv_trade_base/utils/fiatPrice'
import { chooseMarginCoin, chooseMarginPair } from '../../actions/pickers'
import { localized } from '../../assets/localized'
import { openLeverRecords } from '../../openPages'
import { CoinAmountField } from '../../widgets/CoinAmountField'
import { chooseUnder } from '../../widgets/CoinMenu'
import { RecordsButton } from '../../widgets/FinanceHeader'
import type { BorrowRepayForm } from './BorrowRepayForm'
import { type BorrowRepay, FinanceBorrowRepayState } from './FinanceBorrowRepayState'
import { FinanceBorrowDetails, FinanceRepayDetails } from './LoanDetails'
import { crossLoans, isolatedLoans } from './loans'

interface Props {
  page: FinanceBorrowRepayState
  form: BorrowRepayForm
}

async function changePair({ page, form }: Props): Promise<void> {
  const [coin, quote] = (await chooseMarginPair())?.name.split('/') ?? []
  if (coin && quote) page.change(form, isolatedLoans(coin, quote))
}

/** What there is of one of a pair's coins. */
const Available = observer(({ form, coin }: { form: BorrowRepayForm; coin: string }) => {
  const { available = '--', availableCny = '--', availableUsd = '--' } = form.figuresOf(coin) ?? {}
  return (
    <span className="block text-right">
      {available}
      <span className="block font-normal text-12 text-gray02">
        {fiatPriceAsTold({ lastRmb: availableCny, lastDollar: availableUsd })}
      </span>
    </span>
  )
})

/** The two coins of a pair stand under the box; those of the cross account have a page on which they can be searched. */
async function changeCoin({ page, form }: Props, box: Element): Promise<void> {
  const { account } = form
  if (account.isPair) {
    const value = (coin: string) => <Available form={form} coin={coin} />
    const options = account.coins.map((coin) => ({ coin, note: `(${coin})`, value: value(coin) }))
    const coin = await chooseUnder(box, options)
    if (coin) form.choose(coin)
  } else {
    const coin = (await chooseMarginCoin())?.name
    if (coin) page.change(form, crossLoans(coin))
  }
}

const Form = observer((props: Props) => {
  const { page, form } = props
  const { account, isRepaying, coin } = form
  return (
    <div className="flex h-full flex-col">
      <PageContent
        className="gap-16 pt-16 text-14"
        footer={
          <CommonButton disabled={!form.canConfirm} onClick={() => void page.confirm(form)}>
            {localized('确认')}
          </CommonButton>
        }
      >
        {account.isPair && (
          <ChoiceField title={localized('逐仓币对')} onTap={() => void changePair(props)}>
            {account.coins.join(' / ')}
          </ChoiceField>
        )}
        <CoinAmountField
          title={localized(isRepaying ? '还款 数量' : '借款 数量')}
          placeholder={localized('数量')}
          controller={form.amount}
          decimals={8}
          coin={coin}
          max={form.max}
          onMax={() => void form.takeAll()}
          onCoin={(box) => void changeCoin(props, box)}
        />
        {isRepaying ? <FinanceRepayDetails form={form} /> : <FinanceBorrowDetails form={form} />}
      </PageContent>
    </div>
  )
})

/** Borrows in a margin account, or pays back. */
export const FinanceBorrowRepayCombination = page(
  (props: ConstructorParameters<typeof FinanceBorrowRepayState>[0]) => new FinanceBorrowRepayState(props),
  (page) => {
    const tab = (name: BorrowRepay, form: BorrowRepayForm): Tab<BorrowRepay> => ({
      name,
      title: localized(name === 'repay' ? '还款' : '借款'),
      page: <Form page={page} form={form} />,
      actions: (
        <RecordsButton
          name={localized('杠杆记录')}
          onTap={() => void openLeverRecords({ isIsolated: form.account.isPair, type: name })}
        />
      ),
    })
    return (
      <CommonTabsPage
        title={localized('借款/还款')}
        titleView={<span />}
        tabs={page.tabs}
        data={[tab('borrow', page.borrowing), tab('repay', page.repaying)]}
        fixed
      />
    )
  },
)
