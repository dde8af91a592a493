import { observer } from 'mobx-react-lite'
import { now } from 'platform/now'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import type { PagedList } from 'qv_common/widgets/PagedList'
import { Localized } from 'qv_localizable/Localized'
import { openLink } from '../../actions/openLink'
import type { ActivityItemModel } from '../../model/news'
import { images } from './assets/images'
import { localized } from './assets/localized'
import { NewsRows } from './NewsRows'

const Hot = images['home_hot14.png']

interface Props {
  list: PagedList<ActivityItemModel>
  /** Where an activity without a page of its own leads. */
  jumpUrl: string
}

export const ActivityHomeView = observer(({ list, jumpUrl }: Props) => (
  <NewsRows list={list}>
    {(item, index) => <ActivityItemView key={item.id} item={item} isFirst={index === 0} jumpUrl={jumpUrl} />}
  </NewsRows>
))

interface RowProps extends Pick<Props, 'jumpUrl'> {
  item: ActivityItemModel
  isFirst: boolean
}

const ActivityItemView = observer(({ item, isFirst, jumpUrl }: RowProps) => {
  const isChinese = Localized.language === 'zh'
  const isOn = now(60_000) < item.endTime
  const times = [item.startTime, item.endTime].filter(Boolean).map((time) => QVDateUtils.formatTimestamp(time))
  return (
    <button
      type="button"
      className="block w-full px-15 pt-5 pb-12 text-left"
      onClick={() => openLink((isChinese ? item.detailPageUrl : item.enDetailPageUrl) || jumpUrl)}
    >
      <CommonImage
        src={isChinese ? item.inset : item.enInset}
        className="aspect-2/1 w-full rounded-8 object-cover"
        placeholder={<span className="block aspect-2/1 w-full rounded-8 bg-dark03" />}
        broken={null}
      />
      <span className="my-10 block text-16 text-white01">{isChinese ? item.title : item.enTitle || item.title}</span>
      <span className="flex items-center gap-5 text-12 text-gray02">
        <span className="mr-auto">{times.join(' - ')}</span>
        {isFirst && isOn && <Hot className="size-16 text-red" />}
        <b className={`rounded-3 px-4 font-normal text-10 leading-16 ${isOn ? 'bg-main text-label' : 'bg-dark04'}`}>
          {localized(isOn ? '进行中' : '已结束')}
        </b>
      </span>
    </button>
  )
})
