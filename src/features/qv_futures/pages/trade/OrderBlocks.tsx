import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonFuturesButton } from 'qv_common/widgets/CommonButton'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { doOrderButtonOnTap } from './createOrder'
import { HintLabel } from './FuturesHintDialog'
import { disarm } from './input'
import { getSide, openMargin } from './limits'
import { MarginOpenAmount } from './MarginOpenAmount'
import type { OrderButton, QVFuturesPageState } from './QVFuturesPageState'

const Checked = images['icon_select.png']
const Unchecked = images['icon_un_select.png']

interface Props {
  page: QVFuturesPageState
}

/** The order buttons, each with what it takes and the most that it can trade. */
export const Blocks = observer(({ page }: Props) => (
  <>
    {page.family.isPerpetual && page.isOneWay && <OnlyReduce page={page} />}
    {page.buttons.map((button) => (
      <Block key={String(button.isLong)} page={page} {...button} />
    ))}
  </>
))

const OnlyReduce = observer(({ page }: Props) => {
  const Icon = page.onlyReduce ? Checked : Unchecked
  return (
    <div className="flex items-center gap-6 text-12">
      <button
        type="button"
        aria-pressed={page.onlyReduce}
        aria-label={localized('只减仓')}
        className="relative text-gray02 after:absolute after:-inset-8"
        onClick={() => {
          page.onlyReduce = !page.onlyReduce
          disarm(page)
        }}
      >
        <Icon className="size-16" />
      </button>
      <HintLabel content={localized('只减仓订单只会减少您的仓位，而不会增加仓位。')}>{localized('只减仓')}</HintLabel>
    </div>
  )
})

const Block = observer(({ page, ...button }: Props & OrderButton) => {
  const { isLong, isOpen } = button
  const { leverage } = page.market.account
  return (
    <div className="flex flex-col gap-4">
      {isOpen && <Margin page={page} {...button} />}
      <Figure
        label={localized(isLong ? '可买' : '可卖') + (isOpen ? `(${leverage}x)` : '')}
        value={() => `${page.family.tradable(page, button) ?? '--'} ${page.market.currency}`}
      />
      <OrderButtonView page={page} {...button} />
    </div>
  )
})

const Margin = observer(({ page, ...button }: Props & OrderButton) => {
  const { family, market } = page
  const { account, info, exchange, currency } = market
  const label = `${localized('保证金')}(${StringUtil.withDecimal(String(100 / account.leverage), 2)}%)`
  const amounts = () => {
    const { currencyMargin, exchangeMargin } = openMargin(page, button)
    return [
      [currencyMargin, currency],
      [exchangeMargin, exchange],
    ] as const
  }
  return (
    <Figure
      label={
        info.isSupportMixMargin ? (
          <HintLabel content={<MarginOpenAmount label={localized('保证金')} amounts={amounts} />}>{label}</HintLabel>
        ) : (
          label
        )
      }
      value={() => `${family.margin(page, button)} ${exchange}`}
    />
  )
})

/**
 * Follows its value alone: the form need not be drawn anew whenever a price moves. The line is just wide enough, so a browser
 * that enlarges texts leaves this one alone.
 */
const Figure = observer(({ label, value }: { label: ReactNode; value: () => string }) => (
  <p className="flex items-baseline justify-between gap-6 text-12 leading-[1.3] **:[-webkit-text-size-adjust:100%]! **:[text-size-adjust:100%]!">
    <span className="shrink-0 text-gray02">{label}</span>
    <Value value={value} />
  </p>
))

/**
 * It changes many times a second. To measure whether it still fits would cost a slow phone more than to draw it; where texts
 * are larger than reckoned, the coin goes into a second line.
 */
const Value = observer(({ value }: { value: () => string }) => {
  const text = value()
  return (
    <span className="@container min-w-0 flex-1 text-right text-white02">
      <span
        className="tabular-nums"
        style={{
          fontSize: `calc(min(12 * var(--spacing), ${Math.round(1680 / text.length) / 10}cqw) / var(--enlarged, 1))`,
        }}
      >
        {text}
      </span>
    </span>
  )
})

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
