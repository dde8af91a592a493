import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'

interface Props {
  title: string
  /** In milliseconds. */
  time?: number
  /** Each with its label. */
  lines: readonly (readonly [label: string, value: string])[]
}

/** One record of a margin account. */
export const RecordItem = observer(({ title, time, lines }: Props) => (
  <article className="mx-15 flex flex-col gap-8 border-dark04 border-b py-14 text-14">
    <header className="flex items-baseline justify-between gap-12">
      <h2 className="font-medium text-16 text-white01">{title}</h2>
      <time className="text-12 text-gray02">
        {time === undefined ? '--' : QVDateUtils.formatTimestamp(time, { pattern: 'yyyy-MM-dd HH:mm:ss' })}
      </time>
    </header>
    {lines.map(([label, value]) => (
      <p key={label} className="flex justify-between gap-12 text-gray02">
        {label}
        <span className="min-w-0 break-words text-right text-white02">{value}</span>
      </p>
    ))}
  </article>
))
