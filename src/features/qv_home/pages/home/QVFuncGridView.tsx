import { observer } from 'mobx-react-lite'
import type { FuncItem } from '../../model/home'
import { QVLauncherItem } from './QVLauncherItem'

interface Props {
  funcList: readonly FuncItem[]
  /** Adds an entry that leads to all functions. */
  onMore?: () => void
  className?: string
}

/** Functions in rows of four. */
export const QVFuncGridView = observer(({ funcList, onMore, className = 'gap-y-18' }: Props) => (
  <div className={`grid grid-cols-4 ${className}`}>
    {funcList.map((item, index) => (
      // Two entries may have the same name.
      <QVLauncherItem key={index} item={item} />
    ))}
    {onMore && <QVLauncherItem onTap={onMore} />}
  </div>
))
