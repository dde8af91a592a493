import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { observed, page } from 'platform/PageState'
import type { ContractAnswer } from 'qv_common/network/FuturesGeneral'
import { DoubleTap } from 'qv_common/utils/DoubleTap'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AmountField, ChoiceField } from 'qv_common/widgets/AmountField'
import { AmountInput } from 'qv_common/widgets/AmountInput'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVCommonTabBar } from 'qv_common/widgets/QVCommonTabBar'
import { TabController } from 'qv_common/widgets/TabController'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { localized } from '../../assets/localized'
import { FuturesTradeRemoteService, type NewAlgo } from '../../calls/FuturesTradeRemoteService'
import { AlgosEntrustFuturesModel } from '../../model/AlgosEntrustFuturesModel'
import { triggerPrice } from '../../model/positionSums'
import { QvFuturesProvider } from '../../stores/QvFuturesProvider'
import { closeSide } from '../trade/futuresFamily'
import { SlidingAmount } from './PositionCloseDialog'
import { PositionSheet, PriceHead, ProfitLine } from './PositionSheet'
import { type PositionSheetProps, PositionSheetState } from './PositionSheetState'

const { isNum } = StringUtil
const isAbove0 = (text: string) => StringUtil.greaterThanDecStr(text, '0')

/** A price that sets off an order. */
export class TriggerPrice {
  readonly price: AmountInput
  /** Which price has to come there: 1 the mark price, 2 the last one. */
  priceType: '1' | '2' = '2'
  /** The shortcut that wrote it, as a part of the margin. */
  part = 0

  constructor(
    readonly bizType: string,
    decimals: () => { decimals?: number },
  ) {
    this.price = new AmountInput(decimals)
    observed(this)
  }

  readonly write = (text: string): void => {
    this.price.write(text)
    this.part = 0
  }
  readonly switchType = (): void => {
    lightHaptic()
    this.priceType = this.priceType === '1' ? '2' : '1'
  }
}

export class PositionStopState extends PositionSheetState {
  readonly tabs = new TabController()
  private readonly titleTaps = new DoubleTap()
  /** The way with a limit is hidden until the user has found it. */
  hasTabs = QvFuturesProvider.shareInstance.getPositionStopData()
  readonly profit = this.trigger('1')
  readonly loss = this.trigger('2')
  /** Of the way with a limit. */
  readonly limit = this.trigger('')
  readonly price = new AmountInput(() => ({ decimals: this.priceDecimal }))
  readonly amount = new AmountInput(() => ({ most: this.closable, decimals: this.amountDecimal }))

  override initState(): void {
    this.limit.priceType = '1'
    if (isNum(this.tagPrice)) this.price.write(this.tagPrice)
  }

  private trigger(bizType: string) {
    return new TriggerPrice(bizType, () => ({ decimals: this.priceDecimal }))
  }

  readonly titleOnTap = (tap: { timeStamp: number }): void => {
    if (!this.titleTaps.isSecond(tap)) return
    QvFuturesProvider.shareInstance.savePositionStopData()
    this.hasTabs = true
  }

  shortcutOnTap(trigger: TriggerPrice, part: number): void {
    lightHaptic()
    trigger.price.write(triggerPrice(this.position, trigger === this.profit, part))
    trigger.part = part
  }

  onConfirm(): Promise<void> {
    return this.tabs.index ? this.doOrder() : this.doOrderMarket()
  }

  private async doOrderMarket(): Promise<void> {
    const wanted = [this.profit, this.loss].filter(({ price }) => price.text)
    if (!wanted.length) return CommonToast.show(localized('请输入触发价格'))
    if (wanted.some(({ price }) => !isAbove0(price.text))) return CommonToast.show(localized('触发价格必须大于0'))
    await this.submit(async () => {
      // Both at once: a stop loss waits for nothing, and goes out whatever becomes of the other one.
      const answers = wanted.map(({ price, priceType, bizType }) =>
        this.send({ action: '2', triggerPrice: price.text, bizType, priceType }),
      )
      let isDone = true
      for (const [at, trigger] of wanted.entries()) {
        const isPlaced = await this.accepted(answers[at] as ContractAnswer, isDone)
        // If the other one is refused, only that one is sent again.
        if (isPlaced) trigger.write('')
        isDone &&= isPlaced
      }
      return isDone
    })
  }

  private async doOrder(): Promise<void> {
    const { limit, price, amount, position } = this
    // A lone point is no number, and neither is "--".
    if (!isNum(limit.price.text)) return CommonToast.show(localized('请输入触发价格'))
    if (!isNum(price.text)) return CommonToast.show(localized('请输入委托价格'))
    if (!isNum(amount.text)) return CommonToast.show(localized('请输入委托数量'))
    const [from, to] = [position.avgPrice, limit.price.text]
    const isProfit = FuturesPositions.isShort(position)
      ? StringUtil.greaterThanDecStr(from, to)
      : StringUtil.greaterThanDecStr(to, from)
    const order = { action: '1', triggerPrice: to, algoPrice: price.text, amount: amount.text }
    await this.submit(() =>
      this.accepted(this.send({ ...order, bizType: isProfit ? '1' : '2', priceType: limit.priceType })),
    )
  }

  private send(order: Omit<NewAlgo, 'symbol' | 'side' | 'orderType'>): ContractAnswer {
    const { position, market } = this
    return FuturesTradeRemoteService.orderAlgo(market.area.path, {
      ...order,
      symbol: position.marketName,
      side: closeSide(position),
      orderType: '2',
    })
  }
}

const shortcuts = { profit: [0.1, 0.2, 0.5, 1], loss: [0.05, 0.1, 0.2, 0.5] }

interface Props {
  page: PositionStopState
}

/** Orders that take a position's profit or end its loss at a price. */
export const PositionStopDialog = page(
  (props: PositionSheetProps) => new PositionStopState(props),
  (page) => (
    <PositionSheet page={page} title={<Title page={page} />}>
      <PriceHead page={page} />
      {page.tabs.index ? <LimitWay page={page} /> : <MarketWay page={page} />}
    </PositionSheet>
  ),
)

const Title = observer(({ page }: Props) =>
  page.hasTabs ? (
    <QVCommonTabBar
      tabs={page.tabs}
      data={[localized('市价止盈止损'), localized('限价止盈止损')]}
      label={localized('止盈止损')}
      fixed
    />
  ) : (
    <h2 className="font-medium text-18 text-white01" onPointerUp={page.titleOnTap}>
      {localized('止盈止损')}
    </h2>
  ),
)

interface TriggerProps extends Props {
  trigger: TriggerPrice
  title: string
}

const TriggerRow = observer(({ page, trigger, title }: TriggerProps) => (
  <div className="grid grid-cols-[3fr_2fr] gap-7">
    <AmountField
      title={title}
      placeholder={localized('触发价格')}
      controller={trigger.price.controller}
      decimals={page.priceDecimal}
      unit={page.exchange}
      onChange={trigger.write}
    />
    <ChoiceField title={localized('价格类型')} about={title} isSwitch onTap={trigger.switchType}>
      {AlgosEntrustFuturesModel.priceTypeString(trigger)}
    </ChoiceField>
  </div>
))

const MarketWay = observer(({ page }: Props) => (
  <>
    <MarketTrigger page={page} trigger={page.profit} title={localized('止盈触发价格')} />
    <MarketTrigger page={page} trigger={page.loss} title={localized('止损触发价格')} />
    <p className="text-11 text-gray02">
      {localized('特别说明：')}
      <br />
      {localized('特别说明提示')}
    </p>
  </>
))

const MarketTrigger = observer(({ page, trigger, title }: TriggerProps) => {
  const isProfit = trigger === page.profit
  return (
    <div className="flex flex-col gap-8">
      <TriggerRow page={page} trigger={trigger} title={title} />
      <div className="grid grid-cols-4 gap-10">
        {shortcuts[isProfit ? 'profit' : 'loss'].map((part) => (
          <button
            key={part}
            type="button"
            aria-pressed={part === trigger.part}
            className={`relative h-22 rounded-3 text-12 after:absolute after:inset-x-0 after:-inset-y-8 ${part === trigger.part ? 'bg-main text-label' : 'bg-dark03 text-white01'}`}
            onClick={() => page.shortcutOnTap(trigger, part)}
          >
            {`${isProfit ? '+' : '-'}${StringUtil.doubleText(100 * part)}%`}
          </button>
        ))}
      </div>
      <ProfitLine profit={() => page.profitAt(trigger.price.text)} unit={page.exchange} />
    </div>
  )
})

const LimitWay = observer(({ page }: Props) => {
  const { limit, price, amount, exchange, currency } = page
  return (
    <>
      <TriggerRow page={page} trigger={limit} title={localized('触发价格')} />
      <div className="w-3/5">
        <AmountField
          title={localized('委托价格')}
          controller={price.controller}
          decimals={page.priceDecimal}
          unit={exchange}
          onChange={price.write}
        />
      </div>
      <SlidingAmount amount={amount} title={localized('委托数量')} unit={currency} />
      <ProfitLine profit={() => page.profitAt(price.text, amount.text)} unit={exchange} />
    </>
  )
})
