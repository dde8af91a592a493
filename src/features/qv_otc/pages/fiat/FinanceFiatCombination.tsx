import { observer } from 'mobx-react-lite'
import { closeKeyboard } from 'platform/keyboard'
import { page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonSwitcher } from 'qv_common/widgets/CommonSwitcher'
import { CommonTabsPage } from 'qv_common/widgets/CommonTabsPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { ListRow } from 'qv_common/widgets/ListRow'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import { chooseWallet, walletName } from '../../actions/wallet'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { Side } from '../../model/OtcMarkets'
import { openHomePage } from '../../openPages'
import { payWayName, payWays } from '../../stores/QVOtcPayWayStore'
import { PayWayIcon } from '../../widgets/PayWayIcon'
import { FinanceFiatState, verbs } from './FinanceFiat'

const [Fiat, Market] = [images['icon_fiat_rmb.png'], images['icon_jump_to_otc.png']]
const [Open, Close] = [images['icon_open.png'], images['icon_pack_up.png']]
const Help = images['icon_help.png']

/** Pays yuan in or out: the user buys USDT with them, or sells it for them. */
export const FinanceFiatCombination = page(
  (props: { isBuy: boolean }) => new FinanceFiatState(props),
  (page) => {
    const market = (
      <AppBarButton aria-label={localized('new.p2p')} onClick={() => openHomePage()}>
        <Market className="size-24" />
      </AppBarButton>
    )
    return (
      <CommonTabsPage
        titleView={
          <h1 className="flex items-center gap-8 font-bold text-18">
            <Fiat className="size-20 text-main" />
            RMB
          </h1>
        }
        tabs={page.tabs}
        data={page.sides.map((side) => ({
          name: side,
          title: localized(verbs[side]),
          page: <Form page={page} side={side} />,
          actions: market,
        }))}
      />
    )
  },
)

interface Props {
  page: FinanceFiatState
}

const Form = observer(({ page, side }: Props & { side: Side }) => (
  // Pulled down, it asks once more for pay ways that have not come.
  <QVESmartRefresher onRefresh={() => payWays.load()}>
    <form
      noValidate
      className="flex flex-col px-16 pb-[calc(var(--foot)+24px)]"
      onSubmit={(event) => {
        event.preventDefault()
        closeKeyboard()
        void page.submit()
      }}
    >
      <h2 className="pt-16 pb-12 font-medium text-14 text-white02">
        {localized(side === 'buy' ? 'shortcut.automatic_recharge' : 'shortcut.choose_cryptocurrency_to_sell')}
      </h2>
      <p className="flex h-40 items-center gap-8 self-start rounded-4 border border-main bg-dark03 px-12 font-medium text-14">
        <CommonIconCoin currencyType="USDT" className="size-18" />
        USDT
      </p>
      <Hint page={page} />
      <PayWays page={page} />
      <CommonTextField
        className="pt-12"
        title={localized('金额($coin)', { $coin: page.unit })}
        placeholder={localized('请输入金额, 100起')}
        controller={page.amount}
        decimals={page.isMoney ? 2 : 8}
        enterKeyHint="done"
        action={
          side === 'sell' && (
            <span className="flex items-center gap-8 pr-10 text-12 text-gray02">
              {localized('shortcut.by_coins')}
              <CommonSwitcher
                aria-label={localized('shortcut.by_coins')}
                value={!page.isMoney}
                onChange={(isCoins) => page.turn(!isCoins)}
              />
            </span>
          )
        }
      />
      {side === 'buy' && <Wallet page={page} />}
      <CommonButton
        type="submit"
        disabled={page.payWay === undefined}
        className={`mt-40 h-48 w-full ${side === 'buy' ? '' : 'bg-(--qv_common-greenFill)'}`}
      >
        {localized(verbs[side])}
      </CommonButton>
    </form>
  </QVESmartRefresher>
))

const Hint = observer(({ page }: Props) => {
  const { isHintOpen: isOpen } = page
  const Arrow = isOpen ? Close : Open
  return (
    <button
      type="button"
      aria-expanded={isOpen}
      className="mt-16 w-full rounded-4 bg-dark03 p-12 text-left text-12 text-gray02"
      onClick={() => {
        page.isHintOpen = !isOpen
      }}
    >
      <span className="flex items-center gap-4 pb-4 font-medium text-14 text-white02">
        {localized('shortcut.transaction_hint')}
        <Help className="size-14 text-gray02" />
        <Arrow className="ml-auto size-16 text-gray02" />
      </span>
      <span data-cut={!isOpen || undefined} className={`block ${isOpen ? 'text-pretty' : 'truncate'}`}>
        {localized('shortcut.transaction_hint_content')}
      </span>
    </button>
  )
})

/** The first three, or the chosen one alone where it is none of them; all of them in a sheet. */
const PayWays = observer(({ page }: Props) => {
  const { items } = payWays
  const first = items.slice(0, 3)
  const isFurtherDown = page.payWay !== undefined && !first.some(({ accountType }) => accountType === page.payWay)
  const shown = isFurtherDown ? items.filter(({ accountType }) => accountType === page.payWay) : first
  const choose = async () => {
    const all = items.map((payWay) => ({ identify: payWay.accountType, text: payWayName(payWay) }))
    page.chosenPayWay = (await QVActionDialog.show(all, page.payWay, { maxHeight: 400 })) ?? page.chosenPayWay
  }
  return (
    <>
      <h3 className="flex min-h-40 items-center pt-12 font-medium text-14 text-gray02">
        {localized('new.payment_method')}
      </h3>
      <div className="flex items-center gap-8">
        {!items.length && <span className="h-40 flex-1 rounded-4 bg-dark03" />}
        {shown.map((payWay) => (
          <button
            key={payWay.accountType}
            type="button"
            aria-pressed={payWay.accountType === page.payWay}
            className="flex min-h-40 flex-1 items-center gap-6 rounded-4 border border-transparent bg-dark03 px-8 py-4 text-left text-12 text-white02 leading-tight aria-pressed:border-main"
            onClick={() => {
              page.chosenPayWay = payWay.accountType
            }}
          >
            <PayWayIcon type={payWay.accountType} />
            {payWayName(payWay)}
          </button>
        ))}
        {items.length > 0 && (
          <button
            type="button"
            aria-label={localized('new.choose_payment_methods')}
            className="-mr-12 ml-auto grid size-44 shrink-0 place-items-center text-gray02"
            onClick={choose}
          >
            <Open className="size-18" />
          </button>
        )}
      </div>
    </>
  )
})

const Wallet = observer(({ page }: Props) => (
  <div className="pt-12">
    <ListRow
      title={localized('shortcut.selected_wallet')}
      value={walletName(page.wallet)}
      onTap={async () => {
        page.wallet = await chooseWallet(page.wallet)
      }}
    />
  </div>
))
