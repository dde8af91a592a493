import { observer } from 'mobx-react-lite'
import type { ActivityItem } from '../../model/home'
import { QVQuickCard } from './QVQuickCard'

/** Cards in pairs; one that is left over takes the whole row. */
export const ActivityArea = observer(({ list }: { list: readonly ActivityItem[] }) => (
  <div className="grid grid-cols-2 gap-8 empty:hidden">
    {list.map((item, index) => (
      <QVQuickCard key={index} item={item} isLarge={index === list.length - 1 && index % 2 === 0} />
    ))}
  </div>
))
