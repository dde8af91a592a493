import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { signedIn } from 'qv_common/utils/signedIn'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../../assets/localized'
import { type CardOrder, createCardOrder, type MarketAndPriceModel } from '../../calls/fiat'
import { openCodeSelect } from '../../openPages'
import { CardMarket, isPartner } from './CardMarket'
import { termsOf } from './cardPartners'
import { ChannelHeading, ChannelRow, MoneyField, ReceiveBox, Tip, Unit } from './parts'

/** Where the partner takes the money. Most go through a page of the exchange's, which passes the order on. */
export function addressOf(order: CardOrder, channel: MarketAndPriceModel): string | undefined {
  const { url, return_url_success: site } = order
  if (isPartner(channel, 'banxa')) return typeof url === 'string' ? url : undefined
  if (typeof site !== 'string') return
  const isSimplex = isPartner(channel, 'simplex')
  const unsent = isSimplex ? ['payChannel', 'url', 'lan', 'version'] : []
  const entries = Object.entries(order).filter(([key]) => !unsent.includes(key))
  if (isSimplex) entries.push(['version', 1])
  const query = entries.map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`)
  return `${site}/cn/otc-transit?${query.join('&')}`
}

export class CardPurchaseState extends PageState {
  readonly money = new TextController()
  coin = 'USDT'
  fiat = 'USD'
  payName?: string = undefined
  /** The user knows the partner's terms. */
  hasAgreed = false

  constructor({ money }: { money: string }) {
    super()
    this.money.text = money
  }

  override initState(): void {
    this.hold(() => this.market)
    // Not in the getter: what a request reads of the session would then make another market.
    this.whileVisible(
      () => [this.market],
      (market) => {
        if (!market.channels) void market.load()
        return undefined
      },
    )
  }

  get market(): CardMarket {
    return new CardMarket(this.coin, this.fiat)
  }
  /** The partner chosen, or the first where that one is missing. */
  get channel(): MarketAndPriceModel | undefined {
    const { channels } = this.market
    return channels?.find(({ payName }) => payName === this.payName) ?? channels?.[0]
  }
  get receives(): string {
    return this.market.coinsFor(this.channel, this.money.text)
  }
  get needsPrice(): boolean {
    return this.market.needsPrice(this.channel, this.money.text)
  }
  get isSimplex(): boolean {
    return isPartner(this.channel, 'simplex')
  }

  async select(kind: 'coins' | 'fiats'): Promise<void> {
    const code = await openCodeSelect({ kind, chosen: kind === 'coins' ? this.coin : this.fiat })
    if (code) this[kind === 'coins' ? 'coin' : 'fiat'] = code
  }

  async askPrice(): Promise<void> {
    const { market, money, channel } = this
    if (channel && !money.text) CommonToast.show(localized('credit_card_recharge.please_enter_amount'))
    else await (this.isSimplex ? market.askQuote(money.text) : market.load())
  }

  readonly submit = signedIn(async (): Promise<void> => {
    const { channel, receives } = this
    if (!channel || !(Number(receives) > 0)) {
      const isTooLittle = channel && receives
      CommonToast.show(localized(`credit_card_recharge.${isTooLittle ? 'nothing_left' : 'please_get_price_first'}`))
      return
    }
    const params = {
      source: this.fiat,
      target: this.coin,
      amount: this.money.text,
      coinAmount: receives,
      payChannel: channel.payName,
    }
    const isHere = stillHere()
    const order = await createCardOrder(params)
    const address = order && addressOf(order, channel)
    // Who has left doesn't want to pay.
    if (address && isHere())
      await pushWebPage(address, { title: localized('credit_card_recharge.title'), isForeign: true })
  })
}

/** Buying coins with a card, from a partner who takes it. */
export const CardPurchasePage = page(
  (props: { money: string }) => new CardPurchaseState(props),
  (page) => {
    const { market, channel, money } = page
    const isLogin = !!QVUserInfoManager.sharedInstance.isLogin
    return (
      <CommonPage
        title="Visa&Master"
        useLargeTitle={false}
        centerTitle
        onSubmit={page.submit}
        footer={
          !market.failed && (
            <CommonButton type="submit" disabled={isLogin && !(page.hasAgreed && money.text)}>
              {localized(isLogin ? 'new.continue' : '登录')}
            </CommonButton>
          )
        }
      >
        <MoneyField controller={money} onChange={() => market.forgetQuote()}>
          <Unit onTap={() => page.select('fiats')}>{page.fiat}</Unit>
        </MoneyField>
        <ReceiveBox unit={<Unit onTap={() => page.select('coins')}>{page.coin}</Unit>}>
          <Receives page={page} />
        </ReceiveBox>
        <ChannelHeading />
        <CommonStateView data={market.channels} failed={market.failed} onRetry={market.load} className="py-24">
          {(channels) =>
            channels.map(({ payName }) => (
              <ChannelRow
                key={payName}
                icon={<Initial name={payName} />}
                name={payName}
                note={localized('new.visa_master')}
                isChosen={payName === channel?.payName}
                onTap={() => {
                  page.payName = payName
                }}
              />
            ))
          }
        </CommonStateView>
        {channel && <Terms page={page} channel={channel} />}
      </CommonPage>
    )
  },
)

const Initial = observer(({ name }: { name: string }) => (
  <span aria-hidden="true" className="grid size-28 shrink-0 place-items-center rounded-full bg-dark04 text-14">
    {name.slice(0, 1).toUpperCase()}
  </span>
))

const Receives = observer(({ page }: { page: CardPurchaseState }) => {
  const { receives, needsPrice, isSimplex } = page
  if (Number(receives) > 0) return <span className="min-w-0 flex-1 truncate">{receives}</span>
  if (needsPrice)
    return (
      <button
        type="button"
        className="h-full min-w-0 flex-1 truncate text-left text-14 text-red"
        onClick={() => page.askPrice()}
      >
        {localized(`credit_card_recharge.${isSimplex ? 'click_to_view' : 'get_price_failed_try_again'}`)}
      </button>
    )
  return <Tip>{localized(`credit_card_recharge.${receives ? 'nothing_left' : 'automatic_conversion_tips'}`)}</Tip>
})

/** The partner's terms, and the box that says they are known. */
const Terms = observer(({ page, channel }: { page: CardPurchaseState; channel: MarketAndPriceModel }) => {
  const title = localized('credit_card_recharge.exceptions_content_two')
  const { url, contact } = termsOf(channel)
  return (
    <div className="mt-auto pt-16 text-12 text-gray02">
      {localized('credit_card_recharge.exceptions_content_one', { '${paymentChannel}': channel.payName })}{' '}
      <button
        type="button"
        className="relative text-main after:absolute after:-inset-12"
        onClick={() => url && pushWebPage(url, { title, isForeign: true })}
      >
        {title}
      </button>
      {contact && localized('credit_card_recharge.exceptions_content_three', { '${contact}': contact })}
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the box is inside */}
      <label className="flex min-h-40 items-center gap-8 text-white02">
        <CommonSelectBox
          aria-label={localized('credit_card_recharge.has_reded')}
          value={page.hasAgreed}
          onChange={(value) => {
            page.hasAgreed = value
          }}
        />
        {localized('credit_card_recharge.has_reded')}
      </label>
    </div>
  )
})
