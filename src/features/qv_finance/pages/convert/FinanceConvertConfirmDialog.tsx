import { observer } from 'mobx-react-lite'
import { page } from 'platform/PageState'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonSheet } from 'qv_common/widgets/CommonSheet'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { type QuoteProps, QuoteState } from './Quote'
import { amountText, tokenText } from './tokenText'

const Arrow = images['icon_convert_right_arrow.png']

const Side = observer(({ caption, coin, amount }: { caption: string; coin: string; amount: string }) => (
  <p className="flex min-w-0 flex-1 flex-col items-center gap-4 text-center text-12 text-gray02">
    <CommonIconCoin currencyType={coin} className="size-36" />
    <span>
      {caption} <span className="text-white01">{tokenText(coin)}</span>
    </span>
    <span className="w-full break-words text-14 text-white01">{amount}</span>
  </p>
))

/** Shows what a conversion brings, and converts while the price holds. */
export const FinanceConvertConfirmDialog = page(
  (props: QuoteProps) => new QuoteState(props),
  (quote, { from, to, amount, decimals, close }) => {
    const rate = StringUtil.withDecimal(String(quote.price), decimals)
    const label = quote.left ? localized('闪兑（$seconds秒）', { $seconds: String(quote.left) }) : localized('刷新')
    return (
      <CommonSheet
        title={localized('确认闪兑')}
        onClose={() => close({ price: quote.price, isDone: false })}
        footer={
          <CommonButton className="h-48 w-full" disabled={quote.attempt.isRunning} onClick={() => void quote.act()}>
            {label}
          </CommonButton>
        }
      >
        <div className="flex items-center gap-8 py-12">
          <Side caption={localized('兑换')} coin={from} amount={amountText(amount)} />
          <Arrow className="size-24 shrink-0 text-gray02" />
          <Side caption={localized('收到')} coin={to} amount={quote.received} />
        </div>
        <div className="flex flex-col gap-12 rounded-8 bg-dark03 p-12">
          <LabelRow label={localized('类型')}>{localized('市价')}</LabelRow>
          <LabelRow label={localized('兑换比率')}>{`1 ${tokenText(from)} ≈ ${rate} ${tokenText(to)}`}</LabelRow>
        </div>
        <p role="status" className="min-h-40 pt-16 text-center text-14 text-main">
          {!quote.left && localized('该报价已过期，请刷新报价。')}
        </p>
      </CommonSheet>
    )
  },
)
