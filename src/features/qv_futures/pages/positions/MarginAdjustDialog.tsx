import { page } from 'platform/PageState'
import { every } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { withLoading } from 'qv_common/network/withLoading'
import { Newest } from 'qv_common/utils/Newest'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AmountField, ChoiceField } from 'qv_common/widgets/AmountField'
import { AmountInput } from 'qv_common/widgets/AmountInput'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { FuturesMarginMaintainEx } from 'qv_trade_base/utils/futures_database_api'
import { localized } from '../../assets/localized'
import { liquidationPrice, shownAmount } from '../../model/positionSums'
import { SheetLine } from '../../widgets/FuturesSheet'
import type { MarginLimits } from '../trade/ContractFamily'
import { purseOf } from '../trade/limits'
import { PositionSheet } from './PositionSheet'
import { type PositionSheetProps, PositionSheetState } from './PositionSheetState'
import { showUnknownChange } from './showUnknownChange'

const unknown: MarginLimits = { liquidatePrice: '--', maxAdd: '--', maxSub: '--' }

export class MarginAdjustState extends PositionSheetState {
  isAdd = true
  private told = unknown
  private readonly newest = new Newest()
  tier = { marginRate: '', quickAmount: '' }
  readonly amount = new AmountInput(() => ({ most: this.most, decimals: this.priceDecimal }))
  override showUnknownOutcome = showUnknownChange

  override initState(): void {
    if (this.position.marketId) void this.readTier()
    // They move with the price.
    this.whileVisible(
      () => [],
      () => every(3000, () => this.getMarginInfo()),
    )
  }

  /** The second contract's positions tell no market's id, and have four digits. */
  override get priceDecimal(): number {
    return (this.position.marketId ? super.priceDecimal : undefined) ?? 4
  }

  private async readTier(): Promise<void> {
    const { marketId, liquidateLevel } = this.position
    this.tier = await FuturesMarginMaintainEx.getMarginMaintain(liquidateLevel, marketId)
  }

  async getMarginInfo(): Promise<void> {
    await this.newest.load(
      () => this.family.marginLimits(this.market, this.position),
      (limits) => {
        this.told = limits
      },
    )
  }

  get limits(): MarginLimits {
    const { isGone, isKnown, family, market, position, told } = this
    return isGone || !isKnown ? unknown : { ...told, ...family.knownLimits?.(market, position) }
  }

  get maxAvailable(): string {
    return this.isAdd ? this.limits.maxAdd : this.limits.maxSub
  }
  /** What isn't known limits nothing. */
  private get most(): string | undefined {
    return StringUtil.isNum(this.maxAvailable) ? this.maxAvailable : undefined
  }
  readonly writeMost = (): void => this.amount.write(this.most ?? this.amount.text)

  /** The exchange's own figure until something is typed, then what it would become. */
  get liquidatePrice(): string {
    const { amount, position, tier, isAdd, limits, market } = this
    const change = Number(amount.text) || 0
    if (!change) return limits.liquidatePrice
    return liquidationPrice(position, isAdd ? change : -change, tier, limits.liquidatePrice, purseOf(market))
  }

  readonly wtlxOnTap = (): void => {
    this.isAdd = !this.isAdd
    this.amount.write('')
  }

  async onConfirm(): Promise<void> {
    const { isAdd, market, position, family } = this
    const amount = this.amount.text || '0'
    await this.submit(async () => {
      // Margin that is added may save the position, and waits for nothing.
      if (!isAdd && this.most === undefined) await withLoading(true, () => this.getMarginInfo())
      if (!this.isTheirs()) return false
      if (!isAdd && this.most === undefined) CommonToast.show(commonLocalized('network_connect_fail'))
      else if (await this.accepted(family.adjustMargin(market, position, isAdd, amount))) return true
      void this.getMarginInfo()
      return false
    })
  }
}

/** Adds margin to a position or takes some out. */
export const MarginAdjustDialog = page(
  (props: PositionSheetProps) => new MarginAdjustState(props),
  (page) => {
    const { isAdd, amount, exchange, priceDecimal, position } = page
    const shown = (text: string) => shownAmount(text, priceDecimal, exchange)
    return (
      <PositionSheet page={page} title={localized('调整保证金')}>
        <div className="grid grid-cols-[2fr_3fr] gap-7">
          <ChoiceField isSwitch onTap={page.wtlxOnTap}>
            {localized(isAdd ? '增加保证金' : '减少保证金')}
          </ChoiceField>
          <AmountField
            placeholder={localized('数量')}
            controller={amount.controller}
            decimals={priceDecimal}
            unit={exchange}
            onChange={amount.write}
          >
            <button
              type="button"
              className="relative shrink-0 text-12 text-main after:absolute after:-inset-12"
              onClick={page.writeMost}
            >
              {localized('全部')}
            </button>
          </AmountField>
        </div>
        <div className="flex flex-col gap-8">
          <SheetLine label={localized(isAdd ? '最多可增加' : '最多可减少')}>
            <span className="text-main">{shown(page.maxAvailable)}</span>
          </SheetLine>
          <SheetLine label={localized('当前仓位保证金')}>{shown(page.ifKnown(position.margin))}</SheetLine>
          <SheetLine label={localized('调整后预计强平价')}>{shown(page.liquidatePrice)}</SheetLine>
        </div>
      </PositionSheet>
    )
  },
)
