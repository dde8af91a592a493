import { observer } from 'mobx-react-lite'
import { images } from 'qv_common/assets/images'
import { PagedListView } from 'qv_common/widgets/PagedListView'
import type { FunctionComponent } from 'react'
import { localized } from '../../assets/localized'
import type { OpenEntrustRecords } from './OpenEntrustRecords'
import type { PageItemProps } from './QVEntrustPageItem'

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
const EntrustFilterBar = observer(({ state }: { state: OpenEntrustRecords }) => (
  <div className="mx-15 flex shrink-0 items-center gap-12 border-dark04 border-b">
    <Selector text={state.marketText} onTap={() => void state.marketFilterOnTap()} />
    <Selector text={state.kind.sideText(state.filter.tradeType)} onTap={() => void state.tradeSideFilterOnTap()} />
    <button
      type="button"
      className="ml-auto h-44 shrink-0 text-14 text-main active:opacity-60"
      onClick={() => void state.revokeAllOnTap()}
    >
      {localized('撤销全部')}
    </button>
  </div>
))

interface Props {
  state: OpenEntrustRecords
  Item: FunctionComponent<PageItemProps>
}

/** Orders that can be taken back, under the bar that filters them. */
export const OpenEntrustView = observer(({ state, Item }: Props) => (
  <div className="flex h-full flex-col">
    <EntrustFilterBar state={state} />
    <div className="min-h-0 flex-1">
      <PagedListView list={state.list}>
        {(order) => <Item key={order.entrustId} model={order} onRevoke={() => state.entrustRevokeOnPress(order)} />}
      </PagedListView>
    </div>
  </div>
))
