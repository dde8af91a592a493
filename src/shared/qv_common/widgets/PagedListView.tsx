import { untracked } from 'mobx'
import { observer } from 'mobx-react-lite'
import { type ReactNode, useContext, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Virtualizer } from 'virtua'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { CommonStateView, type StateProps } from './CommonStateView'
import type { PagedList } from './PagedList'
import { QVESmartRefresher, Scroller } from './QVESmartRefresher'
import { followed, type RowView } from './RowList'
import { useSteadyTaps } from './useSteadyTaps'

interface RowsProps<T> {
  data: readonly T[]
  /** Another one, as under another filter, has rows of its own: these have not moved. */
  list?: object
  children: RowView<T>
}

/** Rows inside a `QVESmartRefresher`. Only those near the screen are drawn, however many there are. */
export const WindowedRows = observer(<T,>({ data, list, children }: RowsProps<T>) => {
  const scroller = useContext(Scroller)
  const place = useRef<HTMLDivElement>(null)
  const [above, setAbove] = useState(0)
  // What stands above the rows may have grown.
  useLayoutEffect(() => setAbove(place.current?.offsetTop ?? 0))
  const keys = data.map((record, index) => untracked(() => children(record, index).key))
  const steady = useSteadyTaps(keys, list)
  const row = followed(children)
  return (
    <div ref={place}>
      <Virtualizer scrollRef={scroller} data={data} startMargin={above}>
        {(record, index) => (
          <div key={keys[index]} className="contents" onClickCapture={steady(index)}>
            {row(record, index)}
          </div>
        )}
      </Virtualizer>
    </div>
  )
})

interface Props<T> extends Pick<RowsProps<T>, 'children'>, Pick<StateProps, 'signedOut' | 'emptyText'> {
  list: PagedList<T>
  /** Scrolls away above the rows, and stands there without any, too. */
  header?: ReactNode
}

/** A paged list in all its states. It loads its first page when it is first seen, and follows the user's money. */
export const PagedListView = observer(<T,>({ list, header, signedOut, emptyText, children }: Props<T>) => {
  const { recordList, failed, hasMore, onRefresh, onLoading } = list
  const mayLoad = !signedOut || QVUserInfoManager.sharedInstance.isLogin
  useEffect(() => (mayLoad ? list.follow() : undefined), [list, mayLoad])
  const content = (
    <CommonStateView data={recordList} failed={failed} onRetry={onRefresh} signedOut={signedOut} emptyText={emptyText}>
      {(records) => (
        <WindowedRows data={records} list={list}>
          {children}
        </WindowedRows>
      )}
    </CommonStateView>
  )
  if (!recordList || !mayLoad)
    return (
      <>
        {header}
        {content}
      </>
    )
  return (
    <QVESmartRefresher onRefresh={onRefresh} onLoading={onLoading} hasMore={recordList.length ? hasMore : undefined}>
      {header}
      {content}
    </QVESmartRefresher>
  )
})
