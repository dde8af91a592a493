import { PageState } from 'platform/PageState'
import { QvStatistics } from 'qv_statistics/QvStatistics'

/** A page that is counted while it is open. */
export abstract class BasePageState extends PageState {
  /** Its name there. An empty one is not counted. */
  abstract readonly routeName: string

  override mount(): void {
    if (this.routeName) QvStatistics.pageStart(this.routeName)
    super.mount()
  }

  override unmount(): void {
    if (this.routeName) QvStatistics.pageEnd(this.routeName)
    super.unmount()
  }
}
