import { untracked } from 'mobx'
import { Observer, observer } from 'mobx-react-lite'
import { type ReactElement, useContext, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { Virtualizer } from 'virtua'
import { CommonStatusView, LoadingView } from './CommonStatusView'
import type { PagedList } from './PagedList'
import { QVESmartRefresher, Scroller } from './QVESmartRefresher'

interface RowsProps<T> {
  data: readonly T[]
  /** The view of a record; give it a `key`. */
  children: (record: T, index: number) => ReactElement
}

/** Rows inside a `QVESmartRefresher`. Only those near the screen are drawn, however many there are. */
export const WindowedRows = observer(<T,>({ data, children }: RowsProps<T>) => {
  const scroller = useContext(Scroller)
  const place = useRef<HTMLDivElement>(null)
  const [above, setAbove] = useState(0)
  // What stands above the rows may have grown.
  useLayoutEffect(() => setAbove(place.current?.offsetTop ?? 0))
  return (
    <div ref={place}>
      <Virtualizer scrollRef={scroller} data={data} startMargin={above}>
        {(record, index) => (
          <Observer key={untracked(() => children(record, index).key)}>{() => children(record, index)}</Observer>
        )}
      </Virtualizer>
    </div>
  )
})

interface Props<T> extends Omit<RowsProps<T>, 'data'> {
  list: PagedList<T>
  /** In place of the general text for an empty list. */
  emptyText?: string
}

/** A paged list in all its states. It loads its first page when it is first seen. */
export const PagedListView = observer(<T,>({ list, emptyText, children }: Props<T>) => {
  useEffect(list.start, [list])
  if (!list.recordList)
    return list.failed ? <CommonStatusView status="networkError" onRetry={list.onRefresh} /> : <LoadingView />
  const empty = !list.recordList.length
  return (
    <QVESmartRefresher onRefresh={list.onRefresh} onLoading={list.onLoading} hasMore={empty ? undefined : list.hasMore}>
      {empty ? (
        <CommonStatusView status="noData" text={emptyText} />
      ) : (
        <WindowedRows data={list.recordList}>{children}</WindowedRows>
      )}
    </QVESmartRefresher>
  )
})
