import { untracked } from 'mobx'
import { Observer, observer } from 'mobx-react-lite'
import type { ReactElement } from 'react'
import { VList } from 'virtua'

/** The view of a record; give it a `key`. */
export type RowView<T> = (record: T, index: number) => ReactElement

/** A list calls its row function outside of all views: each row has to follow by itself what it shows. */
export const followed =
  <T,>(row: RowView<T>): RowView<T> =>
  (record, index) => <Observer key={untracked(() => row(record, index).key)}>{() => row(record, index)}</Observer>

interface Props<T> {
  data: readonly T[]
  /** All rows are as high as this, in pixels. Without it they are measured. */
  rowHeight?: number
  className?: string
  children: RowView<T>
}

/** Rows that scroll by themselves. Only those near the screen are drawn, however many there are. */
export const RowList = observer(<T,>({ data, rowHeight, className, children }: Props<T>) => (
  <VList className={className} data={data} itemSize={rowHeight}>
    {followed(children)}
  </VList>
))
