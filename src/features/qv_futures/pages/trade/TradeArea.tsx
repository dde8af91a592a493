import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonAutoSizeText } from 'qv_common/widgets/CommonAutoSizeText'
import { QVSliderBar } from 'qv_trade_base/widgets/QVSliderBar'
import { QVTradeChoiceButton } from 'qv_trade_base/widgets/QVTradeChoiceButton'
import { QVTransactionInput } from 'qv_trade_base/widgets/QVTransactionInput'
import { QVTransactionSpinner } from 'qv_trade_base/widgets/QVTransactionSpinner'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { entrustTypeText, marketPriceTypeText } from '../../model/constant'
import { changeTradeType } from './changes'
import { HintLabel } from './FuturesHintDialog'
import { amountDigits, amountInputOnChange, amountInputOnFocus, changeUnit, sliderProgressOnChange } from './input'
import { MarginOpenAmount } from './MarginOpenAmount'
import { Blocks } from './OrderBlocks'
import type { QVFuturesMarket } from './QVFuturesMarket'
import type { QVFuturesPageState } from './QVFuturesPageState'
import { entrustTypeInfoOnTap, entrustTypeOnTap, marketPriceTypeOnTap, navigateToTransferPage } from './taps'

const Transfer = images['ico_futures_switch_yellow.png']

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

const { addDecStr, isNum, multiplyDecStr, withDecimal } = StringUtil

/** What is free, in the coin that pays. With a margin of both coins the other one counts at its price. */
function available({ account, currentPrice, info, amountDecimal, priceDecimal }: QVFuturesMarket): string {
  const { exchangeAvailable, currencyAvailable } = account.assets.rows ? account : account.before
  if (!info.isSupportMixMargin) return withDecimal(exchangeAvailable, priceDecimal) || '--'
  if (!isNum(currentPrice)) return '--'
  const other = multiplyDecStr(withDecimal(currencyAvailable, amountDecimal), currentPrice)
  return withDecimal(addDecStr(exchangeAvailable, other), priceDecimal)
}

const Available = observer(({ page }: Props) => {
  const { market } = page
  const { account, exchange, currency, info } = market
  const amounts = () =>
    [
      [account.currencyAvailable, currency],
      [account.exchangeAvailable, exchange],
    ] as const
  return (
    <div className="flex items-center gap-3 text-12">
      {info.isSupportMixMargin ? (
        <HintLabel
          content={<MarginOpenAmount label={localized('可用')} amounts={amounts} />}
          className="max-w-60 text-balance text-left leading-tight"
        >
          {localized('折合可用')}
        </HintLabel>
      ) : (
        <span className="shrink-0 text-gray02">{localized('可用')}</span>
      )}
      <button
        type="button"
        className="-my-6 flex min-h-32 min-w-0 flex-1 items-center gap-3 pressed:opacity-60"
        onClick={() => void navigateToTransferPage(page)}
      >
        <CommonAutoSizeText minFontSize={7} className="flex-1 text-right font-bold text-main">
          {`${available(market)} ${exchange}`}
        </CommonAutoSizeText>
        <Transfer className="size-14 shrink-0 text-main" />
      </button>
    </div>
  )
})

const EntrustTypeSpinner = observer(({ page }: Props) => (
  <QVTransactionSpinner
    title={entrustTypeText(page.entrustType)}
    onTap={() => entrustTypeOnTap(page)}
    isDoubleTap={QVUserInfoManager.sharedInstance.user.countryCode === '+84'}
    infoOnTap={() => void entrustTypeInfoOnTap(page)}
  />
))

const Prices = observer(({ page }: Props) => {
  const { order, exchange, digits } = page.market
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
          decimals={digits?.priceDecimal}
          controller={order.triggerInputController}
          placeholder={localized('触发价($coin)', coin)}
        />
      )}
      <QVTransactionInput
        decimals={digits?.priceDecimal}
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
  const { isAmountUseCurrency: inBase } = page
  const unit = (isBase: boolean, coin: string) => (
    <button
      type="button"
      aria-pressed={isBase === inBase}
      className={`relative h-20 rounded-3 text-10 after:absolute after:inset-x-0 after:-top-8 after:-bottom-4 ${isBase === inBase ? 'bg-dark04 text-white01' : 'text-dark06'}`}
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
        onFocus={() => amountInputOnFocus(page)}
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
