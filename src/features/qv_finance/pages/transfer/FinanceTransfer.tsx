import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { chooseCoin } from '../../actions/pickers'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { openTransferAccount } from '../../openPages'
import { CoinAmountField } from '../../widgets/CoinAmountField'
import { CoinBox } from '../../widgets/CoinBox'
import { chooseUnder } from '../../widgets/CoinMenu'
import { IconName } from '../../widgets/IconName'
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

/** The two coins of a pair stand under the box; those of other accounts have a page on which they can be searched. */
async function changeCoin({ form, toSpot }: FinanceTransferState, box: Element): Promise<void> {
  const offers = async () => {
    if (!form.isKnown) await form.load()
    return form.isKnown ? form.coins(toSpot) : undefined
  }
  const two = form.account.pair
    ?.split('/')
    .map((coin) => ({ coin, note: <IconName currencyType={coin} />, value: form.amountOf(coin, toSpot) }))
  const coin = two ? await chooseUnder(box, two) : await chooseCoin(offers)
  if (coin) form.choose(coin)
}

/** The two accounts slide past each other when the direction turns; the words stay. */
const Direction = observer(({ page }: Props) => {
  const { account } = page.form
  const Icon = images[account.icon]
  const place = (isBelow: boolean) =>
    `absolute inset-x-0 flex h-54 items-center gap-12 transition-transform duration-250 ease-linear ${isBelow ? 'translate-y-54' : ''}`
  return (
    <div className="flex items-center rounded-4 bg-dark03 py-4 pl-16 text-14">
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
        className="mx-12 grid size-40 shrink-0 place-items-center rounded-20 bg-dark04 transition-colors duration-500 active:bg-red/40 active:duration-0"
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
    <>
      <div className="py-16">
        <CoinBox coin={form.coin} onTap={(box) => void changeCoin(page, box)} />
      </div>
      <CoinAmountField
        title={localized('数量')}
        controller={form.amount}
        placeholder={`${localized('最少')} ${form.least}`}
        coin={form.coin}
        decimals={form.decimals}
        max={available}
      />
      <p className="py-8 text-12 text-gray02">
        {localized('可用')}: {available} {form.coin}
      </p>
    </>
  )
})

/** Moves a coin between the spot account and another one. */
export const FinanceTransfer = page(
  ({ close, ...params }: TransferParams & { close: () => void }) => new FinanceTransferState(params, close),
  (page) => {
    const { account, coin } = page.form
    return (
      <CommonPage
        title={localized('划转')}
        actions={
          account.openRecords && (
            <AppBarButton aria-label={localized('划转记录')} onClick={() => account.openRecords?.(coin)}>
              <Records className="size-24" />
            </AppBarButton>
          )
        }
        footer={
          account.send && (
            <CommonButton disabled={!page.canConfirm} onClick={() => void page.confirm()}>
              {localized('确认划转')}
            </CommonButton>
          )
        }
      >
        <Direction page={page} />
        {account.send && <Form page={page} />}
        {account.type === 'crossLeverAccount' && (
          <p className="mt-auto flex gap-8 pt-16 text-12 text-gray02">
            <Warn className="size-15 shrink-0" />
            {localized('风险率高于150%的部分可转出杠杆账户。')}
          </p>
        )}
      </CommonPage>
    )
  },
)
