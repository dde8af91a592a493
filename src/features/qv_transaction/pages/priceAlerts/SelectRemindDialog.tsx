import { observer } from 'mobx-react-lite'
import { showQVEActionDialog } from 'qv_common/navigator/QVNavigator'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonSheet } from 'qv_common/widgets/CommonSheet'
import { ChoiceRows } from 'qv_common/widgets/ListRow'
import { useState } from 'react'
import { localized } from '../../assets/localized'

interface Props {
  title: string
  options: readonly { value: number; title: string }[]
  selected: number
}

const Sheet = observer(function Sheet({
  title,
  options,
  selected,
  close,
}: Props & { close: (value?: number) => void }) {
  const [chosen, setChosen] = useState(selected)
  return (
    <CommonSheet
      title={title}
      onClose={() => close()}
      footer={<CommonButton onClick={() => close(chosen)}>{localized('确认')}</CommonButton>}
    >
      <ChoiceRows options={options} chosen={chosen} onChoice={setChosen} />
    </CommonSheet>
  )
})

export const SelectRemindDialog = {
  /** Ends with the value confirmed, or with nothing. */
  show: (choice: Props) =>
    showQVEActionDialog<number>('SelectRemindDialog', (close) => <Sheet {...choice} close={close} />),
}
