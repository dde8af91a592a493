import { getDaysInMonth } from 'date-fns'
import { observed } from 'platform/PageState'

export interface DateBounds {
  currentTime?: Date
  minTime?: Date
  maxTime?: Date
}

const range = (from: number, to: number) => Array.from({ length: to - from + 1 }, (_, index) => from + index)

/** A day chosen by its year, month and day, always within its bounds. Months count from 1. */
export class DatePickerModel {
  currentTime: Date
  readonly minTime: Date
  readonly maxTime: Date

  constructor({
    currentTime = new Date(),
    minTime = new Date(1970, 0, 1),
    maxTime = new Date(2049, 11, 31),
  }: DateBounds = {}) {
    this.minTime = minTime
    this.maxTime = maxTime
    this.currentTime = this.within(currentTime)
    observed(this)
  }

  get year(): number {
    return this.currentTime.getFullYear()
  }
  get month(): number {
    return this.currentTime.getMonth() + 1
  }
  get day(): number {
    return this.currentTime.getDate()
  }

  get years(): number[] {
    return range(this.minTime.getFullYear(), this.maxTime.getFullYear())
  }
  get months(): number[] {
    const { minTime, maxTime, year } = this
    return range(
      year === minTime.getFullYear() ? minTime.getMonth() + 1 : 1,
      year === maxTime.getFullYear() ? maxTime.getMonth() + 1 : 12,
    )
  }
  get days(): number[] {
    const { minTime, maxTime, year, month } = this
    const isMonthOf = (time: Date) => year === time.getFullYear() && month === time.getMonth() + 1
    return range(
      isMonthOf(minTime) ? minTime.getDate() : 1,
      isMonthOf(maxTime) ? maxTime.getDate() : getDaysInMonth(this.currentTime),
    )
  }

  /** A day that the new month does not have becomes its last. */
  choose({ year = this.year, month = this.month, day = this.day }): void {
    const last = getDaysInMonth(new Date(year, month - 1))
    this.currentTime = this.within(new Date(year, month - 1, Math.min(day, last)))
  }

  private within(time: Date): Date {
    return time > this.maxTime ? this.maxTime : time < this.minTime ? this.minTime : time
  }
}
