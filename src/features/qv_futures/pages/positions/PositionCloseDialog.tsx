import { reaction } from 'mobx'
import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AmountField, ChoiceField } from 'qv_common/widgets/AmountField'
import { AmountInput } from 'qv_common/widgets/AmountInput'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { QVSliderBar } from 'qv_trade_base/widgets/QVSliderBar'
import { localized } from '../../assets/localized'
import { type CloseType, closeTypeText } from '../../model/constant'
import { QvDiffProvider } from '../../stores/QvDiffProvider'
import { PositionSheet, PriceHead, ProfitLine } from './PositionSheet'
import { type PositionSheetProps, PositionSheetState } from './PositionSheetState'
import { showTypeDialog } from './showTypeDialog'

export class PositionCloseState extends PositionSheetState {
  wtType: CloseType = this.family.closeType
  readonly price = new AmountInput(() => ({ decimals: this.priceDecimal }))
  readonly amount = new AmountInput(() => ({
    most: this.closable,
    isOld: !this.isKnown,
    decimals: this.amountDecimal,
  }))

  override initState(): void {
    // The second contract lists the positions of all markets. Nobody has asked for the digits of the others yet.
    if (this.amountDecimal === undefined) void QvDiffProvider.shareInstance.askInfo(this.position.marketName)
    if (this.isLimitPrice && StringUtil.isNum(this.tagPrice)) this.price.write(this.tagPrice)
    // Who closes all of it means what that is by then. What was typed is never made more.
    const follow = () => {
      if (this.isGone || this.isSubmitting) return
      if (this.amount.isAll) this.amount.writeShare(100)
      else if (this.amount.text) this.amount.write(this.amount.text)
    }
    this.own(reaction(() => `${this.closable} ${this.isKnown}`, follow))
  }

  get isLimitPrice(): boolean {
    return this.wtType === 'limit'
  }
  get earnings(): string {
    return this.profitAt(this.isLimitPrice ? this.price.text : this.tagPrice, this.amount.text)
  }

  readonly wtlxOnTap = async (box: Element): Promise<void> => {
    const items = this.family.closeTypes.map((identify) => ({ identify, text: closeTypeText(identify) }))
    const type = await showTypeDialog(box, items, this.wtType)
    if (type) this.choose(type)
  }
  choose(type: CloseType): void {
    this.wtType = type
    this.price.write('')
  }

  async onConfirm(): Promise<void> {
    const { wtType, tagPrice, amount, isLimitPrice, position, market, family } = this
    const known = isLimitPrice ? this.price.text : tagPrice
    // "--" is no price.
    const price = StringUtil.isNum(known) ? known : ''
    if (isLimitPrice && !price) return CommonToast.show(localized('请输入价格'))
    if (!StringUtil.isNum(amount.text)) return CommonToast.show(localized('请输入数量'))
    const order = { type: wtType, price, amount: amount.text }
    await this.submit(() => this.accepted(family.close(market, position, order)))
  }
}

/** Closes a position, or a part of it. */
export const PositionCloseDialog = page(
  (props: PositionSheetProps) => new PositionCloseState(props),
  (page) => (
    <PositionSheet page={page} title={localized('平仓')}>
      <PriceHead page={page} />
      <div className="grid grid-cols-[3fr_2fr] gap-7">
        {page.isLimitPrice ? (
          <AmountField
            title={localized('价格')}
            controller={page.price.controller}
            decimals={page.priceDecimal}
            unit={page.exchange}
            onChange={page.price.write}
          />
        ) : (
          <ChoiceField title={localized('价格')} onTap={page.wtlxOnTap}>
            {closeTypeText(page.wtType)}
          </ChoiceField>
        )}
        <ChoiceField title={localized('委托类型')} onTap={page.wtlxOnTap}>
          {closeTypeText(page.wtType)}
        </ChoiceField>
      </div>
      <SlidingAmount amount={page.amount} title={localized('数量')} unit={page.currency} />
      <ProfitLine profit={() => page.earnings} unit={page.exchange} />
    </PositionSheet>
  ),
)

/** An amount with a slider under it. */
export const SlidingAmount = observer((props: { amount: AmountInput; title: string; unit: string }) => {
  const { amount, title, unit } = props
  return (
    <div className="flex flex-col gap-13">
      <AmountField
        title={title}
        unit={unit}
        controller={amount.controller}
        decimals={amount.decimals}
        onChange={amount.write}
      />
      <QVSliderBar label={title} value={amount.progress} onChange={amount.writeShare} />
    </div>
  )
})
