import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonAutoSizeText } from 'qv_common/widgets/CommonAutoSizeText'
import { CommonFuturesButton } from 'qv_common/widgets/CommonButton'
import { QVSliderBar } from 'qv_trade_base/widgets/QVSliderBar'
import { QVTradeChoiceButton } from 'qv_trade_base/widgets/QVTradeChoiceButton'
import { QVTransactionInput } from 'qv_trade_base/widgets/QVTransactionInput'
import { QVTransactionSpinner } from 'qv_trade_base/widgets/QVTransactionSpinner'
import { images } from '../../assets/images'
import { entrustTypeText, marketPriceTypeText } from '../../common/constant'
import { localized } from '../../common/localized'
import { doOrderButtonOnTap, getSide } from './createOrder'
import { amountDigits, amountInputOnChange, changeUnit, sliderProgressOnChange } from './QVFuturesInput'
import {
  entrustTypeInfoOnTap,
  entrustTypeOnTap,
  marketPriceTypeOnTap,
  navigateToTransferPage,
} from './QVFuturesPageAction'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'
import { changeTradeType } from './QVFuturesPageStatusChange'

const Transfer = images['ico_futures_switch_yellow.png']
const Checked = images['icon_select.png']
const Unchecked = images['icon_un_select.png']

interface Props {
  page: QVFuturesPageState
}

/** Where an order is written. Each part follows only what it shows, so that typing draws nothing else. */
export const TradeArea = observer(({ page }: Props) => (
  <div className="flex min-w-0 flex-col gap-8">
    <TradeButton page={page} />
    <Available page={page} />
    <EntrustTypeSpinner page={page} />
    <Prices page={page} />
    <Amount page={page} />
    <Slider page={page} />
    <Blocks page={page} />
  </div>
))

const TradeButton = observer(({ page }: Props) => (
  <QVTradeChoiceButton
    isBuy={page.isBuy}
    isBuySellMode={page.isOneWay}
    onChange={(isBuy) => changeTradeType(page, isBuy)}
  />
))

const Available = observer(({ page }: Props) => {
  const { account, exchange, priceDecimal } = page.market
  return (
    <button
      type="button"
      className="-my-6 flex min-h-32 items-center gap-3 text-12 pressed:opacity-60"
      onClick={() => void navigateToTransferPage(page)}
    >
      <span className="shrink-0 text-gray02">{localized('可用')}</span>
      <CommonAutoSizeText minFontSize={9} className="flex-1 text-right font-bold text-main">
        {`${StringUtil.withDecimal(account.exchangeAvailable, priceDecimal) || '--'} ${exchange}`}
      </CommonAutoSizeText>
      <Transfer className="size-14 shrink-0 text-main" />
    </button>
  )
})

const EntrustTypeSpinner = observer(({ page }: Props) => (
  <QVTransactionSpinner
    title={entrustTypeText(page.entrustType)}
    onTap={() => entrustTypeOnTap(page)}
    isDoubleTap={QVUserInfoManager.sharedInstance.userInfo?.countryCode === '+84'}
    infoOnTap={() => void entrustTypeInfoOnTap(page.entrustType)}
  />
))

const Prices = observer(({ page }: Props) => {
  const { order, exchange, priceDecimal } = page.market
  const { entrustType } = page
  const coin = { $coin: exchange }
  if (entrustType === 'market')
    return (
      <button
        type="button"
        className="h-40 w-full rounded-3 bg-dark03 text-14 text-white01 pressed:opacity-60"
        onClick={() => void marketPriceTypeOnTap(page)}
      >
        {marketPriceTypeText(page.marketPriceType)}
      </button>
    )
  return (
    <>
      {entrustType === 'plan' && (
        <QVTransactionInput
          decimals={priceDecimal}
          controller={order.triggerInputController}
          placeholder={localized('触发价($coin)', coin)}
        />
      )}
      <QVTransactionInput
        decimals={priceDecimal}
        controller={order.priceInputController}
        placeholder={localized(entrustType === 'limit' ? '价格($coin)' : '委托价($coin)', coin)}
        onChange={() => {
          order.isPriceInitialized = true
        }}
      />
    </>
  )
})

const Amount = observer(({ page }: Props) => {
  const { order, currency, exchange } = page.market
  const { isAmountUseCurrency: inBase } = order
  const unit = (isBase: boolean, coin: string) => (
    <button
      type="button"
      aria-pressed={isBase === inBase}
      className={`relative h-20 rounded-3 text-10 after:absolute after:inset-x-0 after:-inset-y-4 ${isBase === inBase ? 'bg-dark04 text-white01' : 'text-dark06'}`}
      onClick={() => changeUnit(page, isBase)}
    >
      {coin}
    </button>
  )
  return (
    <div>
      <div className="mb-4 grid grid-cols-2 rounded-3 bg-dark03">
        {unit(true, currency)}
        {unit(false, exchange)}
      </div>
      <QVTransactionInput
        decimals={amountDigits(page)}
        controller={order.amountInputController}
        placeholder={
          inBase ? localized('数量($coin)', { $coin: currency }) : localized('金额($coin)', { $coin: exchange })
        }
        onChange={() => amountInputOnChange(page)}
        onFocus={() => {
          order.amountInputController.text = ''
        }}
      />
    </div>
  )
})

const Slider = observer(({ page }: Props) => (
  <QVSliderBar
    label={localized('仓位')}
    value={page.market.order.sliderValue}
    onChange={(value) => sliderProgressOnChange(page, value)}
  />
))

/** One order button with what it would take; in hedge mode there are two. */
const Blocks = observer(({ page }: Props) => {
  const { isBuy } = page
  if (page.isOneWay)
    return (
      <>
        {page.family.hasModes && <OnlyReduce page={page} />}
        <Block page={page} isLong={isBuy} isOpen />
      </>
    )
  return (
    <>
      <Block page={page} isLong={isBuy} isOpen={isBuy} />
      <Block page={page} isLong={!isBuy} isOpen={isBuy} />
    </>
  )
})

const OnlyReduce = observer(({ page }: Props) => {
  const Icon = page.onlyReduce ? Checked : Unchecked
  return (
    <button
      type="button"
      aria-pressed={page.onlyReduce}
      className="relative flex items-center gap-6 self-start text-12 text-gray02 after:absolute after:-inset-6"
      onClick={() => {
        page.onlyReduce = !page.onlyReduce
      }}
    >
      <Icon className="size-16" />
      {localized('只减仓')}
    </button>
  )
})

const Block = observer(({ page, ...button }: Props & OrderButton) => {
  const { isLong, isOpen } = button
  const { market, family } = page
  const { account, currency, exchange } = market
  const times = isOpen ? `(${account.leverage}x)` : ''
  return (
    <div className="flex flex-col gap-4">
      {isOpen && (
        <Figure label={`${localized('保证金')}(${StringUtil.withDecimal(String(100 / account.leverage), 2)}%)`}>
          {family.margin(page, button)} {exchange}
        </Figure>
      )}
      <Figure label={localized(isLong ? '可买' : '可卖') + times}>
        {family.tradable(page, button) ?? '--'} {currency}
      </Figure>
      <OrderButtonView page={page} {...button} />
    </div>
  )
})

const Figure = observer(({ label, children }: { label: string; children: (string | undefined)[] }) => (
  <p className="flex justify-between gap-6 text-12 leading-[1.3]">
    <span className="shrink-0 text-gray02">{label}</span>
    <CommonAutoSizeText minFontSize={8} className="flex-1 text-right text-white02">
      {children.join('')}
    </CommonAutoSizeText>
  </p>
))

const OrderButtonView = observer(({ page, ...button }: Props & OrderButton) => {
  const { isLong, isOpen } = button
  const { order } = page.market
  const label = !QVUserInfoManager.sharedInstance.isLogin
    ? '登录'
    : order.armed === getSide(page, button)
      ? '再次轻触确认'
      : isOpen
        ? isLong
          ? '买入/做多'
          : '卖出/做空'
        : isLong
          ? '平空'
          : '平多'
  return (
    <CommonFuturesButton
      className={`mt-2 h-36 font-bold text-14 ${isLong ? 'bg-up' : 'bg-down'}`}
      aria-disabled={page.taps.isPlacing}
      onClick={() => void doOrderButtonOnTap(page, button)}
    >
      {localized(label)}
    </CommonFuturesButton>
  )
})
