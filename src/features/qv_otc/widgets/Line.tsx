import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { images } from '../assets/images'

const Arrow = images['icon_arrow_right_gray.png']

interface Props {
  label: string
  /** What a tap does: then the line has an arrow. */
  onTap?: () => void
  children?: ReactNode
}

/** What something is called, and what it is. */
export const Line = observer(({ label, onTap, children }: Props) => {
  const content = (
    <>
      <span className="shrink-0 text-gray02">{label}</span>
      <span className="ml-auto min-w-0 break-words text-right font-medium text-white01">{children}</span>
      {onTap && <Arrow className="size-16 shrink-0 text-gray02" />}
    </>
  )
  const look = 'flex min-h-48 w-full items-center gap-12 border-dark04 border-b py-8 text-left text-14'
  return onTap ? (
    <button type="button" className={look} onClick={onTap}>
      {content}
    </button>
  ) : (
    <div className={look}>{content}</div>
  )
})
