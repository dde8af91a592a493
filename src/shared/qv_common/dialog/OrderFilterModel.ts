import { endOfDay, startOfDay, subDays } from 'date-fns'
import { observed } from 'platform/PageState'
import { commonLocalized } from '../common/commonLocalized'

/** A range of days to choose, such as the last week. */
export interface FilterDayModel {
  /** How many days before today the range begins and ends. */
  dayOffsets: readonly [number, number]
  /** For the caller: what it sends as "dataType". */
  dataType: string | number
  title: string
  /** The user may pick other days while this range is chosen. */
  isEditable: boolean
}

/** A kind of record to choose; `type` is the caller's code. */
export interface FilterTypeModel {
  type: string | number
  name: string
}

/** A coin, a pair, or neither for all. */
export interface CoinChoice {
  cShowName?: string
  fShowName?: string
}

export interface OrderFilterModel extends CoinChoice {
  /** The days as the servers want them, without leading zeros: 2023-1-5. */
  startTime: string
  endTime: string
  /** The first and the last millisecond of the range. */
  startTimeStamp: number
  endTimeStamp: number
  dayDuring: FilterDayModel
  orderType?: FilterTypeModel
}

export const isAllCoin = ({ cShowName, fShowName }: CoinChoice): boolean => !cShowName && !fShowName

const defaultDays = (): FilterDayModel[] =>
  [7, 30, 90].map((days, index) => ({
    dayOffsets: [days, 0],
    dataType: '',
    title: commonLocalized((['最近1周', '最近1月', '最近3月'] as const)[index] ?? '最近1周'),
    isEditable: true,
  }))

const dayText = (time: number) => {
  const day = new Date(time)
  return `${day.getFullYear()}-${day.getMonth() + 1}-${day.getDate()}`
}

/**
 * The last day to ask the exchange for. Its days are those of UTC+8 and may have begun before the phone's: as long as the
 * filter's last day isn't over here, what happens meanwhile belongs to it.
 */
export function lastDayOf({ endTime, endTimeStamp = 0 }: Partial<OrderFilterModel>): string | undefined {
  if (endTimeStamp < Date.now()) return endTime
  const there = new Date(Date.now() + 8 * 3_600_000)
  const today = new Date(there.getUTCFullYear(), there.getUTCMonth(), there.getUTCDate()).getTime()
  return dayText(Math.max(endTimeStamp, today))
}

/** What the filter sheet shows and changes. Reset is a new one, made without the filter in force. */
export class OrderFilterChoice {
  day: FilterDayModel
  type: FilterTypeModel | undefined
  startTimeStamp = 0
  endTimeStamp = 0
  coin: CoinChoice

  constructor(
    filter: Partial<OrderFilterModel> = {},
    readonly days: readonly FilterDayModel[] = defaultDays(),
    readonly types: readonly FilterTypeModel[] = [],
  ) {
    // Titles change with the language, so a choice is known by what it stands for.
    const found = days.find(({ dayOffsets }) => String(dayOffsets) === String(filter.dayDuring?.dayOffsets))
    this.day = found ?? (days[0] as FilterDayModel)
    this.type = types.find(({ type }) => type === filter.orderType?.type) ?? types[0]
    this.coin = { cShowName: filter.cShowName, fShowName: filter.fShowName }
    if (filter.startTimeStamp && filter.endTimeStamp) {
      this.startTimeStamp = filter.startTimeStamp
      this.endTimeStamp = filter.endTimeStamp
    } else this.chooseDay(this.day)
    observed(this)
  }

  get startTime(): string {
    return dayText(this.startTimeStamp)
  }
  get endTime(): string {
    return dayText(this.endTimeStamp)
  }
  get coinName(): string {
    const { cShowName, fShowName } = this.coin
    return [cShowName, fShowName].filter(Boolean).join('/') || commonLocalized('all')
  }

  chooseDay(day: FilterDayModel): void {
    this.day = day
    const [first, last] = day.dayOffsets
    this.startTimeStamp = startOfDay(subDays(new Date(), first)).getTime()
    this.endTimeStamp = endOfDay(subDays(new Date(), last)).getTime()
  }

  pickDate(end: 'start' | 'end', day: Date): void {
    if (end === 'start') this.startTimeStamp = startOfDay(day).getTime()
    else this.endTimeStamp = endOfDay(day).getTime()
  }

  get result(): OrderFilterModel {
    const { startTime, endTime, startTimeStamp, endTimeStamp } = this
    return { startTime, endTime, startTimeStamp, endTimeStamp, dayDuring: this.day, orderType: this.type, ...this.coin }
  }
}
