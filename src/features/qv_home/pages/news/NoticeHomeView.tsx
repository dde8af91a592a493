import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import type { PagedList } from 'qv_common/widgets/PagedList'
import type { NoticeItem } from '../../model/home'
import { openNoticeDetailPage } from '../../openPages'
import { localized } from './assets/localized'
import { NewsRows } from './NewsRows'
import { titleOf } from './newsDocument'

export const NoticeHomeView = observer(({ list }: { list: PagedList<NoticeItem> }) => (
  <NewsRows list={list}>{(item, index) => <NoticeItemView key={item.id} item={item} isNew={index < 2} />}</NewsRows>
))

const NoticeItemView = observer(({ item, isNew }: { item: NoticeItem; isNew: boolean }) => (
  <button
    type="button"
    className="block w-full border-dark04 border-b px-16 py-14 text-left active:bg-dark02 active:opacity-100"
    onClick={() => void openNoticeDetailPage({ notice: item })}
  >
    <span className="text-16 text-white01 leading-[1.4]">{titleOf(item) || item.title}</span>{' '}
    <span className="mt-8 flex items-center justify-between text-12 text-gray01">
      {item.publishTime > 0 && QVDateUtils.formatTimestamp(item.publishTime)}
      {isNew && (
        <b className="ml-auto rounded-3 bg-main px-4 font-normal text-10 text-label leading-16">{localized('New')}</b>
      )}
    </span>
  </button>
))
