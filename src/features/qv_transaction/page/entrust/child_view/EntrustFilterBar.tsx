import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'
import { localized } from '../../../common/localized'
import type { OpenEntrustRecords } from './OpenEntrustRecords'

const Arrow = images['icon_arrow_bottom.png']

interface SelectorProps {
  text: string
  onTap: () => void
}

const Selector = observer(({ text, onTap }: SelectorProps) => (
  <button
    type="button"
    aria-haspopup="dialog"
    className="flex h-44 min-w-0 items-center gap-4 text-14 text-white02 active:opacity-60"
    onClick={onTap}
  >
    <span className="truncate">{text}</span>
    <Arrow className="size-14 shrink-0 text-gray02" />
  </button>
))

/** The market and the side that a list is limited to, and the way to cancel all that it stands for. */
export const EntrustFilterBar = observer(({ state }: { state: OpenEntrustRecords }) => (
  <div className="mx-15 flex shrink-0 items-center gap-16 border-dark04 border-b">
    <Selector text={state.marketText} onTap={() => void state.marketFilterOnTap()} />
    <Selector text={state.sideText(state.choice.tradeType)} onTap={() => void state.tradeSideFilterOnTap()} />
    <button
      type="button"
      className="ml-auto h-44 shrink-0 text-14 text-main active:opacity-60"
      onClick={() => void state.revokeAllOnTap()}
    >
      {localized('撤销全部')}
    </button>
  </div>
))
