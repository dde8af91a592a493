import { lightHaptic } from 'platform/device'
import { PageState, page } from 'platform/PageState'
import type { FuturesMarginOpen } from 'qv_trade_base/model/FuturesMargin'
import { QVSliderBar } from 'qv_trade_base/widgets/QVSliderBar'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { FuturesSheet, SheetLine } from '../../widgets/FuturesSheet'
import { tierOf } from './limits'

interface Props {
  leverage: number
  maxLeverage: number
  marginOpenList: readonly FuturesMarginOpen[]
  /** The quote coin. */
  currency: string
  /** The user has one in the market. */
  hasPosition: () => boolean
  /** Ends with the leverage that was confirmed. */
  close: (leverage?: number) => void
}

class LeverageAdjustState extends PageState {
  constructor(
    public leverage: number,
    readonly maxLeverage: number,
  ) {
    super()
  }

  readonly set = (value: number): void => {
    this.leverage = Math.min(this.maxLeverage, Math.max(1, Math.trunc(value)))
  }
  step(by: number): void {
    lightHaptic()
    this.set(this.leverage + by)
  }
}

/** The leverage of a market. */
export const LeverageAdjustDialog = page(
  ({ leverage, maxLeverage }: Props) => new LeverageAdjustState(leverage, maxLeverage),
  (page, { marginOpenList, currency, hasPosition, close }) => {
    const { leverage, maxLeverage } = page
    const most = (tierOf(marginOpenList, leverage) ?? marginOpenList[0])?.maxPosition
    const stepper = (by: number) => {
      const Icon = images[by > 0 ? 'icon_increase.png' : 'icon_decrease.png']
      return (
        <button
          type="button"
          aria-label={localized(by > 0 ? '增加' : '减少')}
          className="grid size-50 place-items-center text-gray02 pressed:opacity-60"
          onClick={() => page.step(by)}
        >
          <Icon className="size-18" />
        </button>
      )
    }
    return (
      <FuturesSheet title={localized('调整杠杆')} onCancel={() => close()} onConfirm={() => close(leverage)}>
        <div className="flex items-center justify-between rounded-3 bg-dark03">
          {stepper(-1)}
          <output className="font-medium text-18 text-white01 tabular-nums">{leverage}x</output>
          {stepper(1)}
        </div>
        <QVSliderBar
          label={localized('调整杠杆')}
          value={leverage}
          max={maxLeverage}
          interval={maxLeverage / 5}
          format={(value) => `${Math.max(1, Math.trunc(value))}x`}
          showLabels
          onChange={page.set}
        />
        {most && (
          <SheetLine label={localized('当前杠杆最高可开：')}>
            {most}
            {currency}
          </SheetLine>
        )}
        <p className="min-h-18 text-12 text-red">{leverage > 20 && localized('当前倍数较高，请注意风险。')}</p>
        {hasPosition() && <p className="text-12">{localized('leverage_changes_position')}</p>}
      </FuturesSheet>
    )
  },
)
