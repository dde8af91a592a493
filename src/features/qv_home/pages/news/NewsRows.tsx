import { observer } from 'mobx-react-lite'
import { QVAnimationCategory } from 'qv_animation/common/QVAnimationCategory'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import type { PagedList } from 'qv_common/widgets/PagedList'
import { WindowedRows } from 'qv_common/widgets/PagedListView'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import type { RowView } from 'qv_common/widgets/RowList'

interface Props<T> {
  list: PagedList<T>
  children: RowView<T>
}

/** One kind of news. It goes on at its end; the page loads its beginning. */
export const NewsRows = observer(<T,>({ list, children }: Props<T>) => (
  <CommonStateView data={list.recordList}>
    {(records) => (
      <QVESmartRefresher onLoading={list.onLoading} hasMore={list.hasMore}>
        <QVAnimationCategory type="FADE" config={{ duration: 500 }}>
          <WindowedRows data={records}>{children}</WindowedRows>
        </QVAnimationCategory>
      </QVESmartRefresher>
    )}
  </CommonStateView>
))
