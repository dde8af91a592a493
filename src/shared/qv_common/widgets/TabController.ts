import { observed } from 'platform/PageState'

/** The chosen tab of a strip and of its pages. Other tabs get another controller. */
export class TabController {
  index: number
  /** Where the pages stand, between two of them under a finger; the line under the titles follows it. */
  position: number

  constructor(index = 0) {
    this.index = index
    this.position = index
    observed(this)
  }

  select(index: number): void {
    this.index = index
    this.position = index
  }
}
