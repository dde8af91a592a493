import { observed } from 'platform/PageState'

/** The chosen tab of a strip and of its pages. Other tabs get another controller. */
export class TabController {
  private static count = 0
  readonly key = TabController.count++
  index: number
  /** Where the pages stand, between two of them under a finger; the line under the titles follows it. */
  position: number
  #length?: number

  constructor(index = 0) {
    this.index = index
    this.position = index
    observed(this)
  }

  /** Another number of tabs begins at the first one. The strip tells it. */
  setLength(length: number): void {
    const isOther = length !== (this.#length ?? length)
    this.#length = length
    if (isOther || this.index < 0 || this.index >= length) this.select(0)
  }

  /** There is no tab outside the list. */
  select(index: number): void {
    if (index < 0 || index >= (this.#length ?? Number.POSITIVE_INFINITY)) return
    this.index = index
    this.position = index
  }
}
