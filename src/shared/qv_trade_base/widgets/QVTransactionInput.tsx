import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { keepFocus } from 'platform/keyboard'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { IOSKeyboardAction } from 'qv_common/widgets/IOSKeyboardAction'
import { NumberField } from 'qv_common/widgets/NumberField'
import type { TextController } from 'qv_common/widgets/TextController'
import { images } from '../assets/images'
import { tradeLocalized } from '../common/tradeLocalized'

/** A number moved by one unit of its last digit, never below 0; nothing for what is no number. */
export function changeText(text: string, decimals: number, increase: boolean): string | undefined {
  const number = text.trim() || '0'
  if (!StringUtil.isNum(number)) return
  const sum = increase ? NumUtil.addDecStr : NumUtil.subtractDecStr
  const moved = sum(number, `1e-${decimals}`).toFixed(decimals)
  return moved.startsWith('-') ? (0).toFixed(decimals) : moved
}

interface Props {
  /** How many fraction digits may be typed; the last one is what minus and plus move, once it is known. */
  decimals?: number
  controller: TextController
  placeholder: string
  /** After typing, minus and plus, never after the page itself has written the text. */
  onChange?: () => void
  onFocus?: () => void
  /** The minus and the plus. */
  showAuxiliaryButton?: boolean
  className?: string
}

/** A number between a minus and a plus. */
export const QVTransactionInput = observer((props: Props) => {
  const { decimals, controller, placeholder, onChange, onFocus, showAuxiliaryButton = true, className = '' } = props
  const stepper = (increase: boolean) => {
    const Icon = images[increase ? 'icon_increase.png' : 'icon_decrease.png']
    const step = () => {
      if (decimals === undefined) return
      lightHaptic()
      const text = changeText(controller.text, decimals, increase)
      if (text === undefined) return
      // A field may empty itself when it is entered.
      controller.focus()
      controller.text = text
      onChange?.()
    }
    return (
      <button
        type="button"
        aria-label={`${tradeLocalized(increase ? '增加' : '减少')} ${placeholder}`}
        disabled={decimals === undefined || (!increase && !(Number(controller.text) > 0))}
        className="grid h-full w-40 shrink-0 place-items-center text-gray02 pressed:opacity-60 disabled:text-dark06 disabled:opacity-100"
        onMouseDown={keepFocus}
        onClick={step}
      >
        <Icon className="size-16" />
      </button>
    )
  }
  return (
    <div
      className={`flex items-center rounded-3 border border-transparent bg-dark03 focus-within:border-dark06 default:h-40 ${className}`}
    >
      {showAuxiliaryButton && stepper(false)}
      <div className={`@container relative h-full min-w-0 flex-1 ${showAuxiliaryButton ? 'text-center' : 'mx-12'}`}>
        {/* The browser's own placeholder has one line only. Beside a number it says which one that is. */}
        <span
          aria-hidden="true"
          className={`pointer-events-none absolute inset-x-0 ${controller.text ? 'top-4 truncate text-10 text-gray02 leading-[1.2]' : 'top-1/2 line-clamp-2 -translate-y-1/2 text-balance text-12 text-dark06 leading-[1.15]'}`}
        >
          {placeholder}
        </span>
        <NumberField
          controller={controller}
          decimals={decimals}
          aria-label={placeholder}
          onChange={onChange}
          onFocus={onFocus}
          // A long number shrinks: one that shows only a part of its digits is another number.
          style={{
            fontSize: `calc(min(14 * var(--spacing), ${Math.round(1680 / (controller.text.length || 1)) / 10}cqw) / var(--enlarged, 1))`,
          }}
          className={`relative size-full bg-transparent text-white01 outline-none [text-align:inherit] ${controller.text ? 'pt-12' : ''}`}
        />
      </div>
      <IOSKeyboardAction controller={controller} tipText={controller.text ? '' : placeholder} />
      {showAuxiliaryButton && stepper(true)}
    </div>
  )
})
