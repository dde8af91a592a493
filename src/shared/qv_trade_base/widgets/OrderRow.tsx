import { observer } from 'mobx-react-lite'
import { usePassedFocus } from 'platform/passFocus'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { Fragment, useEffect, useRef } from 'react'
import { QVTransactionCircularProgress } from './QVTransactionCircularProgress'

interface Props {
  /** What it does, such as "Buy / Limit". */
  title: string
  /** The class of the side's colour. */
  colour: string
  /** BTC/USDT */
  market: string
  time: string
  /** The filled part, from 0 to 1. */
  progress: number
  /** A label with its value, what follows it after a stroke, and the class of another colour. */
  values: readonly (readonly [label: string, value: string, of?: string, colour?: string])[]
  /** What the button says: the way to cancel the order, or what has become of it. */
  revokeText: string
  revokeColour?: string
  /** Cancels the order, and ends when the list says what became of it; nothing when it can't be cancelled. */
  onRevoke?: () => Promise<unknown>
}

/** There is one in each row: spoken, it says which order it is about. */
const nameOf = ({ revokeText, title, market, values }: Props): string =>
  `${revokeText}: ${[`${title} ${market}`, ...values.map(([label, value, of = value]) => `${label} ${of}`)].join(', ')}`

/** When an order last left its list because the user cancelled it. */
let leftAt = -Infinity

/** A double tap cancels one order: while that one leaves, the next moves under the finger. */
function useRevoke(onRevoke: Props['onRevoke']): () => Promise<void> {
  const isTapped = useRef(false)
  const isRunning = useRef(false)
  useEffect(
    () => () => {
      if (isTapped.current) leftAt = performance.now()
    },
    [],
  )
  return async () => {
    if (isRunning.current || performance.now() - leftAt < 500) return
    isTapped.current = true
    isRunning.current = true
    try {
      await onRevoke?.()
    } finally {
      isRunning.current = false
    }
  }
}

/** An order that waits or is being filled. */
export const OrderRow = observer(function OrderRow(props: Props) {
  const { title, colour, market, time, progress, values, revokeText, revokeColour = 'text-gray02', onRevoke } = props
  const revoke = useRevoke(onRevoke)
  const row = useRef<HTMLElement>(null)
  usePassedFocus(row)
  return (
    <article ref={row} className="mx-15 border-dark04 border-b py-14 text-14">
      <header className="flex flex-wrap items-baseline gap-x-8">
        <span className={colour}>{title}</span>
        <b className="text-white01">{market}</b>
        <time className="ml-auto shrink-0 text-12 text-gray01">{time}</time>
      </header>
      <div className="mt-12 flex items-center gap-12">
        <QVTransactionCircularProgress progress={progress} animate className={`size-44 text-11 ${colour}`}>
          {Math.round((progress || 0) * 100)}%
        </QVTransactionCircularProgress>
        <dl className="grid min-w-0 flex-1 grid-cols-[auto_1fr] gap-x-12 gap-y-4 text-12">
          {values.map(([label, value, of, valueColour = 'text-white01']) => (
            <Fragment key={label}>
              <dt className="text-right text-gray02">{label}</dt>
              <dd className={`min-w-0 break-words ${valueColour}`}>
                {value}
                {of && <span className="text-gray02"> /{of}</span>}
              </dd>
            </Fragment>
          ))}
        </dl>
        {onRevoke ? (
          <CommonButton
            buttonSize="SMALLER"
            look="gray"
            aria-label={nameOf(props)}
            className="relative h-28 self-end px-12 after:absolute after:-inset-8"
            onClick={() => void revoke()}
          >
            {revokeText}
          </CommonButton>
        ) : (
          <span className={`shrink-0 self-end text-12 ${revokeColour}`}>{revokeText}</span>
        )}
      </div>
    </article>
  )
})
