import { Checkbox } from '@base-ui/react/checkbox'
import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { images } from '../assets/images'

interface Props {
  value: boolean
  onChange?: (value: boolean) => void
  'aria-label': string
  /** Other pictures than a ticked and an empty box, such as an open and a closed eye. */
  selected?: ComponentType<{ className?: string }>
  unselected?: ComponentType<{ className?: string }>
  /** Its size, unless 16 design pixels will do. */
  className?: string
}

/** A check box that is a picture. */
export const CommonSelectBox = observer(({ value, onChange, className = '', ...props }: Props) => {
  const { selected = images['icon_selected.png'], unselected = images['icon_unselected.png'], ...label } = props
  const Picture = value ? selected : unselected
  return (
    <Checkbox.Root
      {...label}
      checked={value}
      disabled={!onChange}
      onCheckedChange={(checked) => onChange?.(checked)}
      className={`relative inline-block shrink-0 text-gray02 after:absolute after:-inset-12 default:size-16 ${props.selected ? '' : 'data-checked:text-main'} ${className}`}
    >
      <Picture className="size-full" />
    </Checkbox.Root>
  )
})
