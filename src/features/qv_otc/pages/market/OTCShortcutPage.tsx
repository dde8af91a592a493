import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { follow } from 'qv_common/utils/follow'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { signedIn } from 'qv_common/utils/signedIn'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { NumberField } from 'qv_common/widgets/NumberField'
import type { TabController } from 'qv_common/widgets/TabController'
import { moveByKeys, titleProps } from 'qv_common/widgets/tabStrip'
import type { QVFinance } from 'qv_finance/QVFinance'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { walletName } from '../../actions/wallet'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { otcSession } from '../../stores/session'
import type { ExpressCard, ExpressSide } from './ExpressCard'
import { tradeExpress } from './tradeExpress'

const Switch = images['icon_switch_red.png']
const Arrow = images['icon_arrow_right_gray.png']

class OTCShortcutPageState extends PageState {
  override initState(): void {
    const user = QVUserInfoManager.sharedInstance
    // Until they have come, a seller would be told that there is nothing to sell.
    follow(this, () => (user.isLogin ? [otcSession().assets] : []))
  }
}

/** Buying or selling without looking at offers: the amount, the pay way, done. A swipe past the last card changes the side. */
export const OTCShortcutContentPage = page(
  () => new OTCShortcutPageState(),
  (_, { tabs, cards }: Pick<ExpressSide, 'tabs' | 'cards'>) => (
    <div className="flex h-full flex-col">
      <CoinStrip tabs={tabs} cards={cards} />
      <CommonTabBarView tabs={tabs}>
        {cards.map((card) => (
          <OTCShortcutItemView key={card.coin} card={card} />
        ))}
      </CommonTabBarView>
    </div>
  ),
)

const names = { USDT: 'new.usdt', BTC: 'new.btc', ETH: 'new.eth' } as const

const CoinStrip = observer(({ tabs, cards }: { tabs: TabController; cards: readonly ExpressCard[] }) => (
  <div
    role="tablist"
    aria-label={localized('home.filter_digital_currency_title')}
    className="flex shrink-0 gap-8 px-16 py-8 *:w-0 *:flex-1"
    onKeyDown={moveByKeys(tabs)}
  >
    {cards.map(({ coin }, index) => (
      <button
        key={coin}
        {...titleProps(tabs, index)}
        className={`flex h-56 flex-col justify-center rounded-8 border px-12 text-left ${
          index === tabs.index ? 'border-main bg-dark03' : 'border-transparent bg-dark03'
        }`}
      >
        <span className="font-medium text-16 text-white01">{coin}</span>
        <span className="text-12 text-gray02">{localized(names[coin])}</span>
      </button>
    ))}
  </div>
))

const titles = {
  buy: {
    money: ['new.money_purchase', 'new.purchase_by_amount', 'new.please_enter_amount'],
    coins: ['new.amount_purchase', 'new.purchase_by_money', 'new.please_enter_quantity'],
  },
  sell: {
    money: ['new.total_amount', 'new.by_crypto', undefined],
    coins: ['new.total_quantity', 'new.by_cash', undefined],
  },
} as const

const OTCShortcutItemView = observer(({ card }: { card: ExpressCard }) => {
  const { side, coin, isMoney, amount, available } = card
  const [title, other, hint] = titles[side][isMoney ? 'money' : 'coins']
  const buys = side === 'buy'
  return (
    <form
      className="mx-16 my-8 flex flex-col gap-12 rounded-12 bg-dark03 p-16 text-14 text-white01"
      onSubmit={(event) => {
        event.preventDefault()
        amount.unfocus()
        void tradeExpress(card)
      }}
    >
      <header className="flex min-h-32 items-center justify-between text-gray02">
        {localized(title)}
        {!buys && (
          <button
            type="button"
            className="relative text-white02 underline underline-offset-4 after:absolute after:-inset-12"
            onClick={() => transfer(coin)}
          >
            {localized('shortcut.transfer')}
          </button>
        )}
      </header>
      <div className="flex h-56 items-center gap-8 border-dark05 border-b text-24">
        {isMoney && otcFilter.currency?.symbol}
        <NumberField
          key={String(isMoney)}
          controller={amount}
          decimals={card.decimals}
          aria-label={localized(title)}
          placeholder={
            hint ? localized(hint) : localized('new.available', { '${total}': available ?? '--', '${unit}': coin })
          }
          className="h-full w-full min-w-0 bg-transparent font-medium outline-none placeholder:font-normal placeholder:text-14 placeholder:text-dark06"
        />
        {!isMoney && <span className="text-14">{coin}</span>}
        {!buys && !isMoney && (
          <button
            type="button"
            className="relative shrink-0 text-14 text-main after:absolute after:-inset-10"
            onClick={() => {
              amount.unfocus()
              // More decimals than the market takes would be more than can be sold.
              amount.text = StringUtil.cutTo(available ?? '', card.decimals)
            }}
          >
            {localized('home.filter_item_all')}
          </button>
        )}
      </div>
      <button
        type="button"
        className="relative flex items-center gap-4 self-start text-12 text-white02 after:absolute after:-inset-12"
        onClick={() => card.turn()}
      >
        {localized(other)}
        <Switch className="size-14 text-main" />
      </button>
      {buys && <Wallet />}
      <CommonButton type="submit" className={`mt-12 h-48 w-full ${buys ? '' : 'bg-(--qv_common-greenFill)'}`}>
        {localized(buys ? 'new.buy_with_zero_fee' : 'new.sell_with_zero_Fee')}
      </CommonButton>
    </form>
  )
})

/** Coins bought at once go to the spot account; the order's form offers the other one, too. */
const Wallet = observer(() => {
  const spot = { identify: '0', text: walletName('0') }
  return (
    <div className="mt-4">
      <p className="mb-8 text-gray02">{localized('shortcut.selected_wallet')}</p>
      <button
        type="button"
        className="flex h-48 w-full items-center justify-between rounded-4 bg-dark04 px-12"
        onClick={() => QVActionDialog.show([spot], '0')}
      >
        {spot.text}
        <Arrow className="size-16 text-gray02" />
      </button>
    </div>
  )
})

const transfer = signedIn((currencyType: string) =>
  QVModuleService.pages<QVFinance>('qv_finance')?.crossTransfer({ currencyType, toSpot: true }),
)
