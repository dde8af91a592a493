import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonTabBarView } from 'qv_common/widgets/CommonTabBarView'
import { NumberField } from 'qv_common/widgets/NumberField'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import type { TabController } from 'qv_common/widgets/TabController'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../assets/images'
import { localized } from '../common/localized'
import { otcSession } from '../store/session'
import { type ExpressCard, expressCoins } from './ExpressCard'
import { otcFilter } from './QVOtcHomeFilterItem'
import { tradeExpress } from './tradeExpress'

const Switch = images['icon_switch_red.png']

interface Props {
  /** The cards of one side, and which of them is open. */
  cards: readonly ExpressCard[]
  tabs: TabController
  /** Shows all offers for a coin. */
  onSearch: (coin: string) => void
}

class OTCShortcutPageState extends PageState {
  override initState(): void {
    // Another user has other coins.
    this.whileVisible(
      () => [QVUserInfoManager.sharedInstance.isLogin, otcSession()],
      (isLogin, session) => {
        if (isLogin) void session.getUserAssets()
        return undefined
      },
    )
  }
}

/** Buying and selling without looking at offers: the amount, the pay way, done. */
export const OTCShortcutPage = page(
  () => new OTCShortcutPageState(),
  (_, { cards, tabs, onSearch }: Props) => (
    <>
      <QVCommonTabBar tabs={tabs} data={expressCoins} fixed className="shrink-0" />
      <CommonTabBarView tabs={tabs}>
        {cards.map((card) => (
          <OTCShortcutItemView key={card.coin} card={card} onSearch={() => onSearch(card.coin)} />
        ))}
      </CommonTabBarView>
    </>
  ),
)

const titles = {
  buy: {
    money: ['new.money_purchase', 'new.purchase_by_amount'],
    coins: ['new.amount_purchase', 'new.purchase_by_money'],
  },
  sell: { money: ['new.total_amount', 'new.by_crypto'], coins: ['new.total_quantity', 'new.by_cash'] },
} as const

const OTCShortcutItemView = observer(({ card, onSearch }: { card: ExpressCard; onSearch: () => void }) => {
  const { side, coin, isMoney, amount, available } = card
  const [title, other] = titles[side][isMoney ? 'money' : 'coins']
  const buys = side === 'buy'
  return (
    <form
      className="m-16 flex flex-col gap-12 rounded-12 bg-dark03 p-16 text-14 text-white01"
      onSubmit={(event) => {
        event.preventDefault()
        void tradeExpress(card, onSearch)
      }}
    >
      <header className="flex min-h-32 items-center justify-between text-gray02">
        {localized(title)}
        {!buys && (
          <button
            type="button"
            className="relative text-main after:absolute after:-inset-12"
            onClick={() => QVModuleService.pushPage('qv_finance', 'crossTransfer', { currencyType: coin })}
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
          placeholder="0"
          className="h-full w-full min-w-0 bg-transparent font-medium outline-none placeholder:text-dark06"
        />
        {!isMoney && <span className="text-14">{coin}</span>}
        {!buys && !isMoney && (
          <button
            type="button"
            className="relative shrink-0 text-14 text-main after:absolute after:-inset-10"
            onClick={() => {
              amount.text = available ?? ''
            }}
          >
            {localized('home.filter_item_all')}
          </button>
        )}
      </div>
      <div className="flex justify-between gap-12 text-12 text-gray02">
        <span>{!buys && localized('new.available', { '${total}': available ?? '--', '${unit}': coin })}</span>
        <button
          type="button"
          className="relative flex items-center gap-4 text-white02 after:absolute after:-inset-12"
          onClick={() => card.turn()}
        >
          {localized(other)}
          <Switch className="size-14 text-main" />
        </button>
      </div>
      <CommonButton type="submit" className={`mt-12 h-48 w-full ${buys ? '' : 'bg-(--qv_common-greenFill)'}`}>
        {localized(buys ? 'new.buy_with_zero_fee' : 'new.sell_with_zero_Fee')}
      </CommonButton>
    </form>
  )
})
