import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { AmountField } from 'qv_common/widgets/AmountField'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { TextFieldAction } from 'qv_common/widgets/CommonTextField'
import type { ComponentProps } from 'react'
import { images } from '../assets/images'

const Down = images['finance_down_triangle_icon.png']

interface Props extends Omit<ComponentProps<typeof AmountField>, 'unit' | 'children'> {
  coin: string
  /** What "max" fills in, cut to what may be typed; there is no such button while it is not known. */
  max?: string
  /** In place of filling it in. */
  onMax?: () => void
  /** Chooses another coin. */
  onCoin?: (box: Element) => void
}

/** An amount of a coin. */
export const CoinAmountField = observer(({ coin, max, onMax, onCoin, ...field }: Props) => {
  const fill = () => {
    field.controller.text = StringUtil.withDecimal(max ?? '', field.decimals ?? 20, { filterZero: true })
    field.onChange?.(field.controller.text)
  }
  return (
    <AmountField {...field} unit={onCoin ? undefined : coin}>
      {(onMax || StringUtil.isNum(max ?? '')) && (
        <TextFieldAction onPressed={onMax ?? fill}>{commonLocalized('最大')}</TextFieldAction>
      )}
      {onCoin && (
        <button
          type="button"
          aria-label={`${commonLocalized('coin')} ${coin}`}
          className="-mr-10 flex h-full shrink-0 items-center gap-6 px-10 font-medium text-14 text-white01"
          onClick={({ currentTarget }) => onCoin(currentTarget.parentElement ?? currentTarget)}
        >
          <CommonIconCoin currencyType={coin} className="size-20" />
          {coin}
          <Down className="size-16 text-gray02" />
        </button>
      )}
    </AmountField>
  )
})
