import { observed } from 'platform/PageState'
import { StringUtil } from '../utils/StringUtil'
import { TextController } from './TextController'

interface Limits {
  /** The most that may be written, if there is a limit. */
  most?: string
  /** It may be old: then it cuts nothing that is typed. */
  isOld?: boolean
  /** How many fraction digits count, once that is known. */
  decimals?: number
}

/** An amount being written: never more than there is, and moved by a slider, too. */
export class AmountInput {
  readonly controller = new TextController()
  /** In percent of the most. */
  progress = 0
  /** The slider stands at its end: the user means all that there is, and no figure. */
  isAll = false

  constructor(private readonly limits: () => Limits) {
    observed(this)
  }

  get text(): string {
    return this.controller.text
  }
  get decimals(): number | undefined {
    return this.limits().decimals
  }

  readonly write = (typed: string): void => {
    const { most, isOld, decimals } = this.limits()
    const text = !isOld && most !== undefined && StringUtil.greaterThanDecStr(typed, most) ? most : typed
    if (most !== undefined && !StringUtil.isZero(most))
      this.progress = Math.min(100, 100 * Number(StringUtil.divideDecStr(text || '0', most)))
    this.controller.text = StringUtil.cutTo(text, decimals)
    this.isAll = false
  }

  /** At 100 it is all, to the last digit. */
  readonly writeShare = (percent: number): void => {
    const { most, decimals } = this.limits()
    if (most === undefined) return
    const part = StringUtil.multiplyDecStr(most, String(Math.trunc(percent) / 100))
    this.controller.text = StringUtil.cutTo(StringUtil.doubleText(part), decimals)
    this.progress = percent
    this.isAll = percent === 100
  }
}
