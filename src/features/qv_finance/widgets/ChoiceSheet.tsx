import { observer } from 'mobx-react-lite'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonSheet } from 'qv_common/widgets/CommonSheet'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { useState } from 'react'
import { localized } from '../assets/localized'

interface Props<T> {
  title: string
  /** Above the choices. */
  intro?: string
  /** What to mind about a choice. */
  note?: (chosen?: T) => string
  options: readonly { value: T; title: string }[]
  chosen?: T
  onDone: (chosen?: T) => void
}

/** One of a few, confirmed by a button. */
export const ChoiceSheet = observer(function ChoiceSheet<T>({
  title,
  intro,
  note,
  options,
  onDone,
  ...props
}: Props<T>) {
  const [chosen, setChosen] = useState(props.chosen)
  return (
    <CommonSheet
      title={title}
      onClose={() => onDone()}
      footer={<CommonButton onClick={() => onDone(chosen)}>{localized('确认')}</CommonButton>}
    >
      {intro && <p className="pb-8 text-12 text-gray02">{intro}</p>}
      <ChoiceRows options={options} chosen={chosen} onChoice={(value) => setChosen(() => value)} />
      <p role="status" className="text-12 text-gray02 not-empty:pt-12">
        {note?.(chosen)}
      </p>
    </CommonSheet>
  )
})
