import { Switch } from '@base-ui/react/switch'
import { observer } from 'mobx-react-lite'

interface Props {
  value: boolean
  /** The switch turns only when the caller hands in the new value. Without it the switch is off duty. */
  onChange?: (value: boolean) => void
  'aria-label': string
  className?: string
}

/** The on/off switch. A finger may miss it a little. */
export const CommonSwitcher = observer(({ value, onChange, className = '', ...label }: Props) => (
  <Switch.Root
    {...label}
    checked={value}
    disabled={!onChange}
    onCheckedChange={(checked) => onChange?.(checked)}
    className={`relative inline-flex h-20 w-40 shrink-0 rounded-20 border border-dark06 bg-dark04 transition-colors duration-200 after:absolute after:-inset-12 data-checked:border-main data-checked:bg-main data-disabled:opacity-30 ${className}`}
  >
    <Switch.Thumb className="block h-full aspect-square rounded-full bg-label shadow-sm transition-transform duration-200 data-checked:translate-x-20" />
  </Switch.Root>
))
