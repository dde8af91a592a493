import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'

interface Props {
  title: string
  time: string
  change: string
  balance: ReactNode
  onTap?: () => void
}

/** One line of an account's statement. A tap anywhere opens it, but for what stands above that: `relative z-1`. */
export const BillRow = observer(({ title, time, change, balance, onTap }: Props) => (
  <article className="relative mx-16 flex min-h-66 items-center justify-between gap-16 border-dark04 border-b text-12 text-gray02">
    <span>
      {onTap ? (
        <button
          type="button"
          aria-label={`${title} ${change} ${time}`}
          className="block text-16 text-white02 after:absolute after:inset-0"
          onClick={onTap}
        >
          {title}
        </button>
      ) : (
        <span className="block text-16 text-white02">{title}</span>
      )}
      {time}
    </span>
    <span className="min-w-0 break-words text-right">
      <span className="block text-16 text-white02">{change}</span>
      {balance}
    </span>
  </article>
))
