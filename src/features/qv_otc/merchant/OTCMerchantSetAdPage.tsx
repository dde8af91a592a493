import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { QVActionDialog } from 'qv_common/dialog/QVActionDialog'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { CommonTextArea } from 'qv_common/widgets/CommonTextArea'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { amountFormat } from 'qv_common/widgets/textFormats'
import type { ReactNode } from 'react'
import { localized } from '../common/localized'
import { Line } from '../component/Line'
import { OTCFrame } from '../component/OTCFrame'
import { PayWayIcon } from '../component/PayWayIcon'
import { pickSeveral } from '../component/pickSeveral'
import { Unit } from '../fiat/parts'
import { OtcMarketReply, type QVOtcHomeTransPairs } from '../model/OtcMarkets'
import { isSale, payWaysOf, type QVOtcAdItem } from '../model/QVOtcAdItem'
import { isAuthMerchant } from '../model/QVOtcUser'
import { AccountsReply, accountName, type QVOtcUserAccount } from '../model/QVOtcUserAccount'
import { payWayName, payWayOf, payWays, payWaysFor } from '../store/QVOtcPayWayStore'
import { otcSession } from '../store/session'
import { notice } from '../utils/alerts'
import { askProofs } from '../utils/askProofs'
import { OTCNetworkUtils } from '../utils/OTCNetworkUtils'
import { sendOnce } from '../utils/sendOnce'
import { type AdField, AdForm } from './AdForm'

const sides = ['buy', 'sell'] as const
const levels = { 11: 'user_home_page.auth_mobile', 2: 'order.auth_level_high' } as const

interface Props {
  /** The offer to change; without one a new one is made. */
  ad?: QVOtcAdItem
  close: () => void
}

export class OTCMerchantSetAdPageState extends PageState {
  readonly tabs: TabController
  pairs?: readonly QVOtcHomeTransPairs[] = undefined
  failed = false
  pair?: QVOtcHomeTransPairs = undefined
  level: keyof typeof levels = 2
  payWays: readonly number[] = []
  accounts: readonly QVOtcUserAccount[] = []

  constructor(readonly props: Props) {
    super()
    const { ad } = props
    this.tabs = new TabController(ad && !isSale(ad) ? 1 : 0)
    if (!ad) return
    if (isSale(ad)) this.payWays = payWaysOf(ad)
    else if (ad.authLevel === 11) this.level = 11
  }

  override initState(): void {
    this.hold(() => this.form)
    this.whileVisible(
      () => [this.form],
      (form) => void form?.loadAverage(),
    )
    void payWays.load()
    void otcSession().requestMerchantInfo()
    void otcSession().getUserAssets()
    void this.load()
  }

  readonly load = async (): Promise<void> => {
    this.failed = false
    const reply = await OTCNetworkUtils.ask('getOtcMarket', {}, OtcMarketReply)
    this.pairs = reply?.transPairs.filter(({ isVisible }) => isVisible)
    const { ad } = this.props
    const wanted = (pair: QVOtcHomeTransPairs) => (ad ? pair.marketName === ad.marketName : pair.currencyType === 'DQ')
    this.pair = this.pairs?.find(wanted) ?? (ad ? undefined : this.pairs?.[0])
    this.failed = !this.pair
  }

  get side(): 'buy' | 'sell' {
    return sides[this.tabs.index] ?? 'buy'
  }
  /** A form for each market and side. */
  get form(): AdForm | undefined {
    return this.pair && new AdForm(this.side, this.pair, this.props.ad)
  }
  get isCertified(): boolean {
    const { user } = otcSession()
    return !!user && isAuthMerchant(user)
  }
  /** Money in CNY goes by one of these alone. */
  get lacksPayWay(): boolean {
    const isBuy = this.side === 'buy'
    const chosen = isBuy ? this.payWays : this.accounts.map(({ type }) => type)
    const taken = isBuy ? [1, 2, 3, 15] : [1, 2, 3]
    return !chosen.length || (this.pair?.exchangeType === 'CNY' && !chosen.some((type) => taken.includes(type)))
  }

  async chooseCoin(): Promise<void> {
    const coins = [...new Set(this.pairs?.map(({ currencyType }) => currencyType))]
    const items = coins.map((identify) => ({ identify, text: identify }))
    const coin = await QVActionDialog.show(items, this.pair?.currencyType)
    if (coin && coin !== this.pair?.currencyType) this.pair = this.pairs?.find((pair) => pair.currencyType === coin)
  }

  async chooseFiat(): Promise<void> {
    const own = this.pairs?.filter(({ currencyType }) => currencyType === this.pair?.currencyType) ?? []
    const items = own.map((identify) => ({ identify, text: identify.exchangeType }))
    const pair = await QVActionDialog.show(items, this.pair)
    const open = otcSession().user?.flatcurrency?.split(',')
    if (pair && open && !open.includes(pair.exchangeType)) await notice(localized('tips.open_fiat_area_permissions'))
    else this.pair = pair ?? this.pair
  }

  async chooseLevel(): Promise<void> {
    const offered = this.side === 'sell' ? ([11, 2] as const) : ([2] as const)
    const items = offered.map((identify) => ({ identify, text: localized(levels[identify]) }))
    this.level = (await QVActionDialog.show<keyof typeof levels>(items, this.level)) ?? this.level
  }

  async choosePayment(): Promise<void> {
    if (this.side === 'buy') {
      const choices = payWaysFor(this.pair?.exchangeType).map((payWay) => ({
        value: payWay.accountType,
        name: payWayName(payWay),
        icon: <PayWayIcon type={payWay.accountType} />,
      }))
      this.payWays = (await pickSeveral(localized('advertising.receive_way'), choices, this.payWays)) ?? this.payWays
      return
    }
    const reply = await OTCNetworkUtils.ask('getOtcUserAccount', {}, AccountsReply, { showLoading: true })
    if (!reply) return
    const choices = reply.userAccount.map((value) => ({
      value,
      name: accountName(value),
      note: value.account,
      icon: <PayWayIcon type={value.type} />,
    }))
    const before = reply.userAccount.filter(({ id }) => this.accounts.some((one) => one.id === id))
    this.accounts = (await pickSeveral(localized('advertising.pay_way'), choices, before)) ?? this.accounts
  }

  async publish(form: AdForm): Promise<void> {
    const { ad, close } = this.props
    const proofs = await askProofs('safe', 'dynamicOrGoogle')
    if (!proofs) return
    const types = this.side === 'buy' ? this.payWays : this.accounts.map(({ type }) => type)
    const params = {
      ...form.params(this.isCertified),
      ...proofs,
      payWay: types.join(),
      authLevel: String(this.side === 'buy' ? 2 : this.level),
      ...(this.side === 'sell' && { accountIds: this.accounts.map(({ id }) => id).join() }),
      ...(ad && { id: String(ad.id) }),
    }
    const look = { title: localized('common.look'), open: () => close() }
    if (await sendOnce(ad ? 'editAd' : 'publishAd', params, () => true, { look, saysDone: true })) close()
  }
}

/** A merchant's offer, new or changed. */
export const OTCMerchantSetAdPage = page(
  (props: Props) => new OTCMerchantSetAdPageState(props),
  (page, { ad }) => {
    const { form, side, tabs } = page
    const names = [localized('买入广告'), localized('卖出广告')]
    return (
      <OTCFrame
        title={ad ? names[tabs.index] : localized('advertising.new')}
        top={!ad && <QVCommonTabBar tabs={tabs} data={names} fixed className="shrink-0" />}
        button={form && localized('advertising.publish_now')}
        disabled={!form?.isComplete || page.lacksPayWay}
        onButton={() => form && page.publish(form)}
      >
        {form ? (
          <Fields key={`${side} ${form.pair.marketName}`} page={page} form={form} />
        ) : page.failed ? (
          <CommonStatusView status="networkError" onRetry={page.load} />
        ) : (
          <LoadingView />
        )}
      </OTCFrame>
    )
  },
)

interface FieldsProps {
  page: OTCMerchantSetAdPageState
  form: AdForm
}

const Fields = observer(({ page, form }: FieldsProps) => {
  const { pair, side, quote, average, texts } = form
  const { ad } = page.props
  const field = (name: AdField, title: Parameters<typeof localized>[0], decimals: number, unit?: ReactNode) => (
    <NumberLine form={form} name={name} title={localized(title)} decimals={decimals}>
      {typeof unit === 'string' ? <Unit>{unit}</Unit> : unit}
    </NumberLine>
  )
  const fiat = <Unit onTap={ad ? undefined : () => page.chooseFiat()}>{pair.exchangeType}</Unit>
  const coin = <Unit onTap={ad ? undefined : () => page.chooseCoin()}>{pair.currencyType}</Unit>
  const buys = side === 'buy'
  return (
    <>
      {field('amount', 'advertising.transactions_number', pair.numberBixDian, coin)}
      {!buys && (
        <p className="text-12 text-gray02">
          {localized('可用数量：')} {otcSession().balances ? otcSession().balanceOf(pair.currencyType) : '--'}
        </p>
      )}
      {pair.isOpenFloatPrice ? (
        <>
          <Line label={localized('您当前报价')}>
            <span className="flex items-center">
              {quote ?? '--'} {fiat}
            </span>
          </Line>
          <p className="text-12 text-gray02">
            {localized('advertising.market_reference_price')} {average ?? '--'}
          </p>
          {field('floatPer', 'advertising.floating_ratio', 2, '%')}
          {field('minPrice', buys ? '可接受最低价(选填)' : '可接受最低价', pair.exchangeBixDian, pair.exchangeType)}
          {field('maxPrcie', buys ? '可接受最高价' : '可接受最高价(选填)', pair.exchangeBixDian, pair.exchangeType)}
        </>
      ) : (
        field('price', '交易价格', pair.exchangeBixDian, fiat)
      )}
      {field('minMoney', '单笔最小成交额', pair.totalMoneyPrecision, pair.exchangeType)}
      {field('maxMoney', '单笔最大成交额', pair.totalMoneyPrecision, pair.exchangeType)}
      <Line label={localized('advertising.real_name_level')} onTap={() => page.chooseLevel()}>
        {localized(levels[buys ? 2 : page.level])}
      </Line>
      {page.isCertified && (
        <>
          {field('registerDays', 'advertising.registration_days', 0, localized('天'))}
          {field('last30dBuyTradeTimesLimit', 'advertising.most_purchases', 0, localized('笔'))}
          {field('merchantOrderLimit', 'advertising.days_between', 0, localized('天'))}
        </>
      )}
      <CommonTextArea controller={texts.remark} title={localized('备注(选填)')} rows={1} maxLength={28} />
      <Line
        label={localized(buys ? 'advertising.receive_way' : 'advertising.pay_way')}
        onTap={() => page.choosePayment()}
      >
        <span className="flex flex-wrap justify-end gap-6">
          {buys
            ? page.payWays.map((type) => <PayWayIcon key={type} type={type} className="size-20" />)
            : page.accounts.map(({ id, account, type }) => (
                <span key={id} className="flex items-center gap-6">
                  <PayWayIcon type={type} /> {account}
                </span>
              ))}
        </span>
      </Line>
      {pair.exchangeType === 'CNY' && page.lacksPayWay && (
        <p className="text-12 text-gray02">
          {localized('advertising.needs_pay_way', {
            '${names}': (buys ? [1, 2, 3, 15] : [1, 2, 3]).map((type) => payWayName(payWayOf(type))).join(', '),
          })}
        </p>
      )}
    </>
  )
})

interface NumberProps {
  form: AdForm
  name: AdField
  title: string
  decimals: number
  children?: ReactNode
}

const NumberLine = observer(({ form, name, title, decimals, children }: NumberProps) => {
  const plain = amountFormat(decimals)
  // Only a ratio may go down.
  const signed = (text: string) => {
    if (!text.startsWith('-')) return plain(text)
    const rest = plain(text.slice(1))
    return rest === undefined ? rest : `-${rest}`
  }
  return (
    <CommonTextField
      title={title}
      controller={form.texts[name]}
      format={name === 'floatPer' ? signed : plain}
      inputMode={name === 'floatPer' ? 'text' : 'decimal'}
      maxLength={28}
    >
      {children}
    </CommonTextField>
  )
})
