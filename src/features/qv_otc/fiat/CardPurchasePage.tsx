import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { listOf, or, record, text } from 'platform/read'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { TextController } from 'qv_common/widgets/TextController'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { localized } from '../common/localized'
import { OTCFrame } from '../component/OTCFrame'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { CardMarket, isPartner, type MarketAndPriceModel } from './CardMarket'
import { ChannelRow, MoneyField, Unit } from './parts'

const AllMarkets = record({
  coins: or(listOf(record({ coin_code: text })), []),
  fiats: or(listOf(record({ fiat_code: text })), []),
})

/** Lets the user choose one of the coins or fiats that cards can be used with. */
export async function chooseCode(kind: 'coins' | 'fiats', selected: string): Promise<string> {
  const reply = await OTCNetworkUtils.ask('getAllMarket', {}, AllMarkets, { showLoading: true })
  if (!reply) return selected
  const codes =
    kind === 'coins' ? reply.coins.map(({ coin_code }) => coin_code) : reply.fiats.map(({ fiat_code }) => fiat_code)
  const items = codes.map((identify) => ({ identify, text: identify }))
  return (await QVActionDialog.show(items, selected)) ?? selected
}

const Order: (data: unknown) => Record<string, unknown> = (data) => {
  if (typeof data === 'object' && data) return data as Record<string, unknown>
  throw new TypeError('an order should be there')
}

/** Where the partner takes the money. Most go through a page of the exchange's, which passes the order on. */
function addressOf(order: Record<string, unknown>, channel: MarketAndPriceModel): string | undefined {
  const { url, return_url_success: site } = order
  if (isPartner(channel, 'banxa')) return typeof url === 'string' ? url : undefined
  if (typeof site !== 'string') return
  const isSimplex = isPartner(channel, 'simplex')
  const own = ['payChannel', 'url', 'lan', 'version']
  const entries = Object.entries(order).filter(([key]) => !isSimplex || !own.includes(key))
  if (isSimplex) entries.push(['version', 1])
  const query = entries.map(([key, value]) => `${key}=${encodeURIComponent(String(value))}`)
  return `${site}/cn/otc-transit?${query.join('&')}`
}

interface Props {
  money: string
  fiat: string
}

export class CardPurchaseState extends PageState {
  readonly money = new TextController()
  coin = 'USDT'
  fiat: string
  payName = ''
  /** The partner whose terms the user knows. */
  agreedWith = ''

  constructor({ money, fiat }: Props) {
    super()
    this.money.text = money
    this.fiat = fiat
  }

  override initState(): void {
    this.hold(() => this.market)
    // Not in the getter: what a request reads of the session would then make another market.
    this.whileVisible(
      () => [this.market],
      (market) => void market.load(),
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
  get receives(): string | undefined {
    return this.market.coinsFor(this.channel, this.money.text)
  }
  get hasAgreed(): boolean {
    return !!this.channel && this.agreedWith === this.channel.payName
  }
  /** The partner names the price only when asked. */
  get needsQuote(): boolean {
    return isPartner(this.channel, 'simplex') && !this.receives && Number(this.money.text) > 0
  }

  async submit(): Promise<void> {
    const { channel, receives } = this
    if (!QVUserInfoManager.sharedInstance.isLogin) await QVModuleService.pushPage('qv_login', 'LoginPage')
    else if (channel && receives) {
      const params = {
        source: this.fiat,
        target: this.coin,
        amount: this.money.text,
        coinAmount: receives,
        payChannel: channel.payName,
      }
      const order = await OTCNetworkUtils.ask('createPayOrder', params, Order, { showLoading: true })
      const address = order && addressOf(order, channel)
      if (address) await pushWebPage(address, { title: localized('credit_card_recharge.title') })
    }
  }
}

/** Buying coins with a card, from a partner who takes it. */
export const CardPurchasePage = page(
  (props: Props) => new CardPurchaseState(props),
  (page) => {
    const { market, channel } = page
    const isLogin = !!QVUserInfoManager.sharedInstance.isLogin
    return (
      <OTCFrame
        title="Visa & Mastercard"
        button={market.failed ? undefined : localized(isLogin ? 'new.continue' : '登录')}
        disabled={isLogin && !(page.hasAgreed && page.receives)}
        onButton={() => page.submit()}
        tips={channel && <Terms page={page} channel={channel} />}
      >
        <MoneyField controller={page.money}>
          <Unit
            onTap={async () => {
              page.fiat = await chooseCode('fiats', page.fiat)
            }}
          >
            {page.fiat}
          </Unit>
        </MoneyField>
        <h2 className="mt-8 text-gray02">{localized('confirm.purchase')}</h2>
        <div className="flex h-50 items-center rounded-4 bg-dark03 pl-10 text-16">
          <Receives page={page} />
          <Unit
            onTap={async () => {
              page.coin = await chooseCode('coins', page.coin)
            }}
          >
            {page.coin}
          </Unit>
        </div>
        <h2 className="mt-8 text-gray02">{localized('credit_card_recharge.payment_channel')}</h2>
        {market.failed ? (
          <CommonStatusView status="networkError" onRetry={market.load} />
        ) : (
          (market.channels?.map(({ payName }) => (
            <ChannelRow
              key={payName}
              name={payName}
              note={localized('new.visa_master')}
              isChosen={payName === channel?.payName}
              onTap={() => {
                page.payName = payName
              }}
            />
          )) ?? <LoadingView />)
        )}
      </OTCFrame>
    )
  },
)

const Receives = observer(({ page }: { page: CardPurchaseState }) => {
  if (page.receives) return <span className="flex-1">{page.receives}</span>
  if (page.needsQuote)
    return (
      <button
        type="button"
        className="h-full flex-1 text-left text-14 text-red"
        onClick={() => page.market.askQuote(page.money.text)}
      >
        {localized('credit_card_recharge.click_to_view')}
      </button>
    )
  const isTooLittle = page.channel && Number(page.money.text) > 0
  return (
    <span className={`flex-1 text-14 ${isTooLittle ? 'text-red' : 'text-dark06'}`}>
      {localized(isTooLittle ? 'credit_card_recharge.nothing_left' : 'credit_card_recharge.automatic_conversion_tips')}
    </span>
  )
})

/** The partner's terms, and the box that says they are known. */
const Terms = observer(({ page, channel }: { page: CardPurchaseState; channel: MarketAndPriceModel }) => {
  const title = localized('credit_card_recharge.exceptions_content_two')
  return (
    <div className="text-12 text-gray02">
      {localized('credit_card_recharge.exceptions_content_one', { '${paymentChannel}': channel.payName })}{' '}
      <button type="button" className="text-main" onClick={() => pushWebPage(channel.agreementUrl, { title })}>
        {title}
      </button>{' '}
      {localized('credit_card_recharge.exceptions_content_three', { '${contact}': channel.chanelEmail })}
      {/* biome-ignore lint/a11y/noLabelWithoutControl: the box is inside */}
      <label className="flex min-h-40 items-center gap-8 text-white02">
        <CommonSelectBox
          aria-label={localized('credit_card_recharge.has_reded')}
          value={page.hasAgreed}
          onChange={(value) => {
            page.agreedWith = value ? channel.payName : ''
          }}
        />
        {localized('credit_card_recharge.has_reded')}
      </label>
    </div>
  )
})
