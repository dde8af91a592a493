import { observer } from 'mobx-react-lite'
import { pushPage } from 'qv_common/navigator/QVNavigator'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { type ReactNode, useState } from 'react'
import { localized } from '../common/localized'
import { OTCFrame } from './OTCFrame'

export interface Choice<T> {
  value: T
  name: string
  icon?: ReactNode
  note?: string
}

interface Props<T> {
  title: string
  choices: readonly Choice<T>[]
  chosen: readonly T[]
  onDone: (chosen: readonly T[]) => void
}

const SeveralPage = observer(function SeveralPage<T>({ title, choices, chosen, onDone }: Props<T>) {
  const [values, setValues] = useState(chosen)
  const turn = (value: T) =>
    setValues(values.includes(value) ? values.filter((one) => one !== value) : [...values, value])
  return (
    <OTCFrame title={title} button={localized('确定')} disabled={!values.length} onButton={() => onDone(values)}>
      {choices.map(({ value, name, icon, note }) => (
        // biome-ignore lint/a11y/noLabelWithoutControl: the box is inside
        <label key={name + note} className="flex min-h-56 items-center gap-10 border-dark04 border-b py-8">
          {icon}
          <span className="min-w-0 flex-1">
            {name}
            {note && <span className="block break-words text-12 text-gray02">{note}</span>}
          </span>
          <CommonSelectBox
            aria-label={name}
            value={values.includes(value)}
            onChange={() => turn(value)}
            className="size-20"
          />
        </label>
      ))}
    </OTCFrame>
  )
})

/** Lets the user tick one or several. Ends with them, or with nothing when the user turns back. */
export const pickSeveral = <T,>(title: string, choices: readonly Choice<T>[], chosen: readonly T[]) =>
  pushPage<readonly T[]>('OTCPickSeveral', (close) => (
    <SeveralPage title={title} choices={choices} chosen={chosen} onDone={(values) => close(values as readonly T[])} />
  ))
