import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'

interface Props {
  name: ReactNode
  amount: string
  time: string
  note?: ReactNode
  onTap?: () => void
}

/** A red packet in a list of records. */
export const Row = observer(({ name, amount, time, note, onTap }: Props) => {
  const content = (
    <>
      <span className="flex justify-between gap-12 text-16 text-white01">
        <span className="flex min-w-0 items-center gap-4">{name}</span> <span className="shrink-0">{amount}</span>
      </span>{' '}
      <span className="block">
        <span className="mt-4 flex justify-between gap-12 text-12 text-gray02">
          {time} <span>{note}</span>
        </span>
      </span>
    </>
  )
  const look = 'block w-full border-dark04 border-b px-16 py-10 text-left'
  if (!onTap) return <div className={look}>{content}</div>
  return (
    <button type="button" className={`${look} active:bg-dark03`} onClick={onTap}>
      {content}
    </button>
  )
})
