import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { images } from '../assets/images'

const Arrow = images['icon_right_arrow_big.png']

/** A label at the left, its value at the right. Some screen readers run lines together that are no blocks. */
export const LabelRow = observer(({ label, children }: { label: ReactNode; children: ReactNode }) => (
  <span className="block">
    <span className="flex justify-between gap-12">
      <span className="shrink-0 text-gray02">{label}</span>
      <span className="min-w-0 break-words text-right text-white01">{children}</span>
    </span>
  </span>
))

/** "0.5/2": what was reached, and what was wanted if that was said. */
export const Reached = observer(({ value, of }: { value: string; of: string }) => (
  <>
    {value}
    {/* Rather here than within a number. */}
    <wbr />
    {of && <span className="text-gray02">/{of}</span>}
  </>
))

interface Props {
  title: ReactNode
  time: string
  /** What kind it is, and what became of it. */
  about?: ReactNode
  tag?: ReactNode
  /** Each with its label. What is empty is left out. */
  lines: readonly (readonly [label: ReactNode, value: ReactNode] | '' | false)[]
  /** Opens all about it. */
  onTap?: () => void
}

/** A record in a list: what and when, then its figures. */
export const RecordRow = observer(({ title, time, about, tag, lines, onTap }: Props) => {
  const content = (
    <span className="flex flex-col gap-8 border-dark04 border-b py-14 text-14">
      <span className="flex items-baseline justify-between gap-12">
        <b className="font-medium text-16 text-white01">{title}</b>
        <span className="flex shrink-0 items-center gap-4 text-12 text-gray02">
          {time}
          {onTap && <Arrow className="size-14" />}
        </span>
      </span>
      {(about || tag) && (
        <span className="block">
          <span className="flex items-baseline justify-between gap-12">
            <span>{about}</span>
            <span className="text-12 text-gray02">{tag}</span>
          </span>
        </span>
      )}
      {lines.map(
        (line, index) =>
          line && (
            <LabelRow key={index} label={line[0]}>
              {line[1]}
            </LabelRow>
          ),
      )}
    </span>
  )
  if (!onTap) return <article className="px-15">{content}</article>
  return (
    <button type="button" className="block w-full px-15 text-left active:bg-dark03" onClick={onTap}>
      {content}
    </button>
  )
})
