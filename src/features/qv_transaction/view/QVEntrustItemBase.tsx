import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { QVTransactionCircularProgress } from 'qv_trade_base/widgets/QVTransactionCircularProgress'
import { Fragment } from 'react'
import { localized } from '../common/localized'

interface Props {
  title: '限价$option' | '计划$option'
  isBuy: boolean
  /** BTC/USDT */
  market: string
  time: string
  /** From "0" to "1". */
  progress: string
  filled: string
  amount: string
  avgPrice: string
  price: string
  /** Only plan orders have one. */
  triggerPrice?: string
  /** What the button says: the way to cancel the order, or what has become of it. */
  revokeText: string
  revokeColour?: string
  /** Cancels the order; nothing when it can't be cancelled. */
  onRevoke?: () => void
}

/** An order that waits or is being filled. Its colours are those of its side, whatever the user chose for prices. */
export const QVEntrustItemBase = observer((props: Props) => {
  const { title, isBuy, market, time, progress, filled, amount, avgPrice, price, triggerPrice } = props
  const colour = isBuy ? 'text-red' : 'text-green'
  const plain = StringUtil.convertAsOrigin
  const values = [
    [localized('数量'), filled, amount],
    [localized('价格'), plain(avgPrice), plain(price)],
    ...(triggerPrice === undefined ? [] : [[localized('触发价格'), plain(triggerPrice)]]),
  ]
  return (
    <article className="mx-15 border-dark04 border-b py-14 text-14">
      <header className="flex flex-wrap items-baseline gap-x-8">
        <span className={colour}>{localized(title, { $option: localized(isBuy ? '买入' : '卖出') })}</span>
        <b className="text-white01">{market}</b>
        <time className="ml-auto shrink-0 text-12 text-gray01">{time}</time>
      </header>
      <div className="mt-12 flex items-center gap-12">
        <QVTransactionCircularProgress progress={Number(progress)} animate className={`size-44 text-11 ${colour}`}>
          {Math.round(Number(progress) * 100)}%
        </QVTransactionCircularProgress>
        <dl className="grid min-w-0 flex-1 grid-cols-[auto_1fr] gap-x-12 gap-y-4 text-12">
          {values.map(([label, value, of]) => (
            <Fragment key={label}>
              <dt className="text-right text-gray02">{label}</dt>
              <dd className="min-w-0 break-words text-white01">
                {value}
                {of && <span className="text-gray02"> /{of}</span>}
              </dd>
            </Fragment>
          ))}
        </dl>
        <Revoke {...props} />
      </div>
    </article>
  )
})

/** There is one in each row: spoken, it says which order it is about. */
const nameOf = ({ revokeText, title, isBuy, market, amount, price }: Props): string => {
  const side = localized(title, { $option: localized(isBuy ? '买入' : '卖出') })
  return `${revokeText}: ${side} ${market}, ${localized('数量')} ${amount}, ${localized('价格')} ${price}`
}

const Revoke = observer((props: Props) => {
  const { revokeText, revokeColour = 'text-gray02', onRevoke } = props
  return onRevoke ? (
    <CommonButton
      buttonSize="SMALLER"
      look="gray"
      aria-label={nameOf(props)}
      className="relative h-28 self-end px-12 after:absolute after:-inset-8"
      onClick={onRevoke}
    >
      {revokeText}
    </CommonButton>
  ) : (
    <span className={`shrink-0 self-end text-12 ${revokeColour}`}>{revokeText}</span>
  )
})
