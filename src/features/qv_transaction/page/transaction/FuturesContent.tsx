import { PageState, page } from 'platform/PageState'
import { NotFound } from 'qv_module_service/NotFound'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { ReactNode } from 'react'

class FuturesContentState extends PageState {
  content?: ReactNode = undefined

  override initState(): void {
    void this.load()
  }

  private async load(): Promise<void> {
    try {
      this.content = await QVModuleService.invoke('qv_futures', 'renderFuturesModule')
    } catch (error) {
      console.warn(`The futures screen is missing. ${error}`)
      this.content = <NotFound name="qv_futures.renderFuturesModule" />
    }
  }
}

/** The futures module's own screen. */
export const FuturesContent = page(
  () => new FuturesContentState(),
  (page) => <div className="min-h-0 flex-1">{page.content}</div>,
)
