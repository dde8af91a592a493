import { observer } from 'mobx-react-lite'
import { Fragment } from 'react'
import { images } from '../assets/images'
import { tradeLocalized } from '../common/tradeLocalized'

const Records = images['icon_futures_record_list.png']

interface Props<T> {
  /** Each with its title, and how many rows it has; nothing while that is not known. */
  lists: readonly (readonly [list: T, title: string, count: number | string | undefined])[]
  chosen: T
  onChange: (list: T) => void
  recordListOnTap: () => void
}

/** The head of the lists under an order form. The page pins it. */
export const QVTradeEntrustHead = observer(<T extends string>(props: Props<T>) => {
  const { lists, chosen, onChange, recordListOnTap } = props
  return (
    <div className="flex h-45 items-center justify-between bg-dark02 pl-15">
      <div className="flex h-35 min-w-225 items-center justify-center rounded-18 bg-dark01 font-medium text-14">
        {lists.map(([list, title, count], at) => (
          <Fragment key={list}>
            {at > 0 && <i className="h-15 w-1 shrink-0 bg-dark05" />}
            <button
              type="button"
              aria-pressed={list === chosen}
              className={`h-full min-w-0 truncate px-12 ${list === chosen ? 'text-white02' : 'text-gray02'}`}
              onClick={() => onChange(list)}
            >
              {title}
              {count !== undefined && ` (${count})`}
            </button>
          </Fragment>
        ))}
      </div>
      <button
        type="button"
        aria-label={tradeLocalized('委托记录')}
        className="grid h-full w-46 shrink-0 place-items-center text-gray02"
        onClick={recordListOnTap}
      >
        <Records className="size-16" />
      </button>
    </div>
  )
})
