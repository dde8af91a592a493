import { observer } from 'mobx-react-lite'
import { lightHaptic } from 'platform/device'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'

interface Item {
  text: string
  onTap: () => unknown
}

interface Props {
  items: readonly Item[]
  /** The top of what it belongs to. */
  top: number
  close: () => void
}

const Menu = observer(({ items, top, close }: Props) => (
  <div
    className="absolute inset-x-0 mx-auto flex w-fit -translate-y-full drop-shadow-lg after:absolute after:top-full after:left-1/2 after:-translate-x-1/2 after:border-5 after:border-transparent after:border-t-dark05"
    style={{ top }}
  >
    <div className="flex gap-1 overflow-hidden rounded-5 bg-gray01">
      {items.map(({ text, onTap }) => (
        <button
          key={text}
          type="button"
          className="h-36 min-w-80 bg-dark05 px-10 text-14 text-white01 active:opacity-100"
          onClick={() => {
            close()
            void onTap()
          }}
        >
          {text}
        </button>
      ))}
    </div>
  </div>
))

/** A small menu over a row on which a finger has rested. */
export function showPopupMenu(anchor: Element, items: readonly Item[]): void {
  lightHaptic()
  const top = Math.max(60, anchor.getBoundingClientRect().top)
  void showQVEDialog('QVCommonPopupMenu', (close) => <Menu items={items} top={top} close={close} />, {
    barrierColor: 'transparent',
  })
}
