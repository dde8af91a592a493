import { Checkbox } from '@base-ui/react/checkbox'
import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'

const [Ticked, Empty] = [images['icon_selected.png'], images['icon_unselected.png']]

interface Props {
  /** A choice that the device keeps. */
  choice: { current: boolean; choose(value: boolean): void }
  children: string
}

/** A check box with its text; both take taps. */
export const CheckedText = observer(({ choice, children }: Props) => {
  const Picture = choice.current ? Ticked : Empty
  return (
    <Checkbox.Root
      checked={choice.current}
      onCheckedChange={(isOn) => choice.choose(isOn)}
      className="flex min-h-44 items-center gap-8 text-12 text-gray02"
    >
      <Picture className={`size-16 shrink-0 ${choice.current ? 'text-main' : ''}`} />
      {children}
    </Checkbox.Root>
  )
})
