import { observer } from 'mobx-react-lite'
import type { ComponentType } from 'react'
import { showQVEDialog } from '../navigator/QVNavigator'

export interface QVMenuItem {
  identify: string
  title: string
  /** An entry of a package's `assets/images`. */
  icon: ComponentType<{ className?: string }>
}

interface Props {
  items: readonly QVMenuItem[]
  top: number
  onTap: (item: QVMenuItem) => void
}

const Menu = observer(({ items, top, onTap }: Props) => (
  <div className="absolute right-16 min-w-170 max-w-260 overflow-hidden rounded-8 bg-dark03 shadow-lg" style={{ top }}>
    {items.map((item) => (
      <button
        key={item.identify}
        type="button"
        className="flex min-h-48 w-full items-center gap-12 px-16 py-8 text-left text-14 text-gray02 active:bg-dark04 active:opacity-100"
        onClick={() => onTap(item)}
      >
        <item.icon className="size-16 shrink-0" />
        {item.title}
      </button>
    ))}
  </div>
))

export const QVMenuDialog = {
  /** A menu under a button at the right of the top bar. It ends with the item tapped, or with nothing. */
  show(items: readonly QVMenuItem[], button: Element): Promise<QVMenuItem | undefined> {
    const top = button.getBoundingClientRect().bottom + 8
    return showQVEDialog<QVMenuItem>('QVMenuDialog', (close) => <Menu items={items} top={top} onTap={close} />, {
      barrierColor: 'transparent',
    })
  },
}
