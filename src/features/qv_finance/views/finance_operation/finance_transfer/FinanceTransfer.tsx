import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { AppBarButton, CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { images } from '../../../assets/images'
import { localized } from '../../../common/localized'
import { CoinAmountField } from '../../../component/CoinAmountField'
import { openTransferAccount } from '../../openPages'
import { chooseCoin } from '../../pickers'
import { FinanceTransferState, type TransferParams } from './FinanceTransferState'

const Records = images['finance_clock_icon.png']
const Swap = images['finance_conversion_icon.png']
const Arrow = images['finance_right_arrow_big_icon.png']
const Spot = images['spot_icon.png']
const Warn = images['finance_warn_icon.png']

interface Props {
  page: FinanceTransferState
}

async function changeAccount(page: FinanceTransferState): Promise<void> {
  const type = await openTransferAccount({ chosen: page.form.account.type })
  if (type) page.changeAccount(type)
}

async function changeCoin({ form, toSpot }: FinanceTransferState): Promise<void> {
  const coin = await chooseCoin(form.coins(toSpot))
  if (coin) form.choose(coin)
}

/** The two accounts slide past each other when the direction turns; the words stay. */
const Direction = observer(({ page }: Props) => {
  const { account } = page.form
  const Icon = images[account.icon]
  const place = (isBelow: boolean) =>
    `absolute inset-x-0 flex h-54 items-center gap-12 transition-transform duration-250 ease-linear ${isBelow ? 'translate-y-54' : ''}`
  return (
    <div className="mx-16 flex items-center rounded-4 bg-dark03 py-4 pl-16 text-14">
      <div className="w-48 text-gray02 *:flex *:h-54 *:items-center">
        <span>{localized('从')}</span>
        <span>{localized('到')}</span>
      </div>
      <div className="relative h-108 min-w-0 flex-1">
        <button type="button" className={`${place(!page.toSpot)} text-left`} onClick={() => void changeAccount(page)}>
          <Icon className="size-24 shrink-0 text-white01" />
          <span className="min-w-0 flex-1 font-medium text-white01">
            {account.pair && <span className="block">{account.pair}</span>}
            {localized(account.name)}
          </span>
          <Arrow className="size-20 shrink-0 text-gray02" />
        </button>
        <p className={`${place(page.toSpot)} pointer-events-none font-medium text-gray02`}>
          <Spot className="size-24 shrink-0" />
          {localized('现货账户')}
        </p>
      </div>
      <button
        type="button"
        aria-label={localized('切换方向')}
        className="mx-12 grid size-40 shrink-0 place-items-center rounded-20 bg-dark04"
        onClick={() => page.turn()}
      >
        <Swap className="size-20" />
      </button>
    </div>
  )
})

const Form = observer(({ page }: Props) => {
  const { form, toSpot } = page
  const available = form.available(toSpot)
  return (
    <div className="px-16">
      <CoinAmountField
        title={localized('数量')}
        controller={form.amount}
        placeholder={`${localized('最少')} 0.00000001`}
        coin={form.coin}
        decimals={form.decimals}
        max={available}
        onCoin={() => void changeCoin(page)}
      />
      <p className="pt-8 text-12 text-gray02">
        {localized('可用')}: {available} {form.coin}
      </p>
    </div>
  )
})

/** Moves a coin between the spot account and another one. */
export const FinanceTransfer = page(
  ({ close, ...params }: TransferParams & { close: () => void }) => new FinanceTransferState(params, close),
  (page) => (
    <main className="flex h-full flex-col bg-dark02 text-white01">
      <CommonAppBar
        title={localized('划转')}
        actions={
          page.form.account.openRecords && (
            <AppBarButton aria-label={localized('划转记录')} onClick={page.form.account.openRecords}>
              <Records className="size-24" />
            </AppBarButton>
          )
        }
      />
      <div className="min-h-0 flex-1 overflow-y-auto">
        <Direction page={page} />
        <Form page={page} />
      </div>
      <footer className="px-16 pt-8 pb-[max(16px,var(--foot))]">
        {page.form.account.type === 'crossLeverAccount' && (
          <p className="flex gap-8 pb-12 text-12 text-gray02">
            <Warn className="size-15 shrink-0" />
            {localized('风险率高于150%的部分可转出杠杆账户。')}
          </p>
        )}
        <CommonButton className="h-48 w-full" disabled={!page.canConfirm} onClick={() => void page.confirm()}>
          {localized('确认划转')}
        </CommonButton>
      </footer>
    </main>
  ),
)
