import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { CommonAutoSizeText } from 'qv_common/widgets/CommonAutoSizeText'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { QVTransPairsModel } from 'qv_trade_base/model/QVTransPairsModel'
import { QVSliderBar } from 'qv_trade_base/widgets/QVSliderBar'
import { QVTradeChoiceButton } from 'qv_trade_base/widgets/QVTradeChoiceButton'
import { QVTransactionInput } from 'qv_trade_base/widgets/QVTransactionInput'
import { QVTransactionSpinner } from 'qv_trade_base/widgets/QVTransactionSpinner'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { entrustTypeText } from '../../model/constant'
import { changeTradeType } from './changes'
import { createOrderOnTap } from './createOrder'
import { amountInputOnChange, priceInputOnChange, sliderProgressOnChange, totalPriceInputOnChange } from './input'
import { AutoBorrowSpinner } from './LeverHeader'
import { navigateToTransferPage } from './leverTaps'
import { spendableWithDecimal } from './limits'
import { navigateToTopUpPage } from './navigation'
import type { QVTransactionPageState } from './QVTransactionPageState'
import { entrustTypeOnTap, planEntrustInfoOnTap } from './taps'

const Deposit = images['icon_trade_deposit.png']
const Transfer = images['icon_trade_transfer.png']

interface Props {
  page: QVTransactionPageState
}

/** Where an order is written. Each part follows only what it shows, so that typing draws nothing else. */
export const TradeArea = observer(({ page }: Props) => (
  <div className="flex min-w-0 flex-col gap-10">
    <TradeButton page={page} />
    <Available page={page} />
    <EntrustTypeSpinner page={page} />
    {page.pageCategory === 'lever' && <AutoBorrowSpinner />}
    <Inputs page={page} />
    <CreateOrderButton page={page} />
  </div>
))

const TradeButton = observer(({ page }: Props) => (
  <QVTradeChoiceButton isBuy={page.market.order.isBuy} onChange={(isBuy) => changeTradeType(page, isBuy)} />
))

const Available = observer(({ page }: Props) => {
  const { market } = page
  const isLever = page.pageCategory === 'lever'
  const Icon = isLever ? Transfer : Deposit
  return (
    <button
      type="button"
      className="-my-6 flex min-h-32 items-center gap-3 text-12 pressed:opacity-60"
      onClick={() => void (isLever ? navigateToTransferPage(page) : navigateToTopUpPage(page))}
    >
      <span className="shrink-0 text-gray02">{localized('可用：')}</span>
      <CommonAutoSizeText minFontSize={9} className="flex-1 text-right font-bold text-main">
        {`${spendableWithDecimal(market) || '--'} ${market.order.isBuy ? market.exchange : market.currency}`}
      </CommonAutoSizeText>
      <Icon className="size-16 shrink-0 text-main" />
    </button>
  )
})

const EntrustTypeSpinner = observer(({ page }: Props) => {
  const isLaunched = QVTransPairsModel.isRocketMarket(page.market.pair)
  return (
    <QVTransactionSpinner
      title={entrustTypeText(page.entrustType)}
      onTap={isLaunched ? undefined : () => entrustTypeOnTap(page)}
      infoOnTap={page.entrustType === 'plan' ? planEntrustInfoOnTap : undefined}
    />
  )
})

const Inputs = observer(({ page }: Props) => {
  const { market, entrustType } = page
  const { pair, order, currency, exchange } = market
  const { numberBixDian, exchangeBixDian } = pair
  return (
    <>
      {entrustType === 'plan' && (
        <QVTransactionInput
          decimals={exchangeBixDian}
          controller={order.triggerInputController}
          placeholder={localized('触发价（$coin）', { $coin: exchange })}
        />
      )}
      <QVTransactionInput
        decimals={exchangeBixDian}
        controller={order.priceInputController}
        placeholder={localized(entrustType === 'limit' ? '委托价_1（$coin）' : '委托价_2（$coin）', {
          $coin: exchange,
        })}
        onChange={() => priceInputOnChange(market)}
      />
      <QVTransactionInput
        decimals={numberBixDian}
        controller={order.amountInputController}
        placeholder={localized('数量（$coin）', { $coin: currency })}
        onChange={() => amountInputOnChange(market)}
        onFocus={() => order.clearAmount()}
      />
      <Slider page={page} />
      <QVTransactionInput
        decimals={numberBixDian + exchangeBixDian}
        controller={order.totalPriceInputController}
        placeholder={localized('成交金额（$coin）', { $coin: exchange })}
        onChange={() => totalPriceInputOnChange(market)}
        showAuxiliaryButton={false}
      />
    </>
  )
})

const Slider = observer(({ page }: Props) => (
  <QVSliderBar
    label={localized('仓位')}
    value={page.market.order.sliderValue}
    onChange={(value) => sliderProgressOnChange(page.market, value)}
  />
))

const CreateOrderButton = observer(({ page }: Props) => {
  const { isBuy, isCreateOrderOnConfirm } = page.market.order
  const label = isCreateOrderOnConfirm ? '再次轻触确认' : isBuy ? '买入' : '卖出'
  return (
    <CommonButton
      className={`mt-2 h-40 w-full rounded-3 font-bold text-14 ${isBuy ? 'bg-up' : 'bg-down'}`}
      aria-disabled={page.taps.isPlacing}
      onClick={() => void createOrderOnTap(page)}
    >
      {localized(QVUserInfoManager.sharedInstance.isLogin ? label : '登录')}
    </CommonButton>
  )
})
