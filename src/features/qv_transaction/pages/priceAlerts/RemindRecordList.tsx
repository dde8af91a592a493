import { observer } from 'mobx-react-lite'
import { usePassedFocus } from 'platform/passFocus'
import { images as commonImages } from 'qv_common/assets/images'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import type { Live } from 'qv_common/websocket/Live'
import { useRef } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { deleteReminder, type PriceReminderInfo } from '../../calls/priceAlerts'
import { REMIND_FRE, REMIND_TYPE } from './choices'

/** Whether a price shall rise or fall. */
export const Direction = observer(({ isUp, className = '' }: { isUp: boolean; className?: string }) => {
  const Icon = images[isUp ? 'icon_remind_price_up.png' : 'icon_remind_price_down.png']
  return (
    <Icon
      role="img"
      aria-label={localized(isUp ? '上涨到' : '下跌到')}
      className={`size-24 shrink-0 ${isUp ? 'text-up' : 'text-down'} ${className}`}
    />
  )
})

interface Props {
  reminders: Live<readonly PriceReminderInfo[]>
}

/** Price alerts, each with a way to delete it. */
export const RemindRecordList = observer(({ reminders }: Props) => (
  <ul className="divide-y divide-dark04">
    {reminders.value?.map((reminder, place) => (
      <Row key={reminder.id ?? -place} reminder={reminder} reminders={reminders} />
    ))}
  </ul>
))

const Delete = commonImages['icon_delete.png']

const Row = observer(function Row({ reminder, reminders }: Props & { reminder: PriceReminderInfo }) {
  const row = useRef<HTMLLIElement>(null)
  usePassedFocus(row)
  const { marketName = '', warnPrice = '--', noticeType, dir, id, frequency } = reminder
  const [currency, exchange] = marketName.split('/')
  const remove = async () => {
    const content = localized('确认删除本条价格提醒？')
    if (!(await QVCommonHintDialog.showDefaultWithIcon({ content })) || id === undefined) return
    if (await deleteReminder(id)) reminders.value = reminders.value?.filter((one) => one.id !== id)
    // Without an answer it may be gone.
    reminders.change()
    await reminders.load()
  }
  return (
    <li ref={row} className="flex items-center py-16 text-12 text-gray02">
      <Direction isUp={dir === 1} />
      <div className="mx-8 w-112 shrink-0">
        <span className="text-16 text-white02">{currency || '--'}</span>/{exchange || '--'}
        <div>{REMIND_TYPE.text(noticeType)}</div>
      </div>
      <div className="min-w-0 flex-1">
        <div className="break-words text-16 text-white02">{warnPrice}</div>
        {REMIND_FRE.text(frequency)}
      </div>
      <button
        type="button"
        aria-label={`${localized('删除')} ${marketName} ${warnPrice}`}
        className="-mr-14 grid size-44 shrink-0 place-items-center"
        onClick={remove}
      >
        <Delete className="size-16" />
      </button>
    </li>
  )
})
