import { untilLoaded } from 'platform/network'
import { PageGuard } from 'platform/PageGuard'
import { PageState, page } from 'platform/PageState'
import type { ReactNode } from 'react'
import { BrokenPage, ComingPage } from './BrokenPage'

type Load = () => ReactNode | Promise<ReactNode>

class LoadedScreenState extends PageState {
  content?: ReactNode
  failed = false

  constructor(private readonly load: Load) {
    super()
  }

  override initState(): void {
    void untilLoaded(async () => !this.mounted || (await this.open()))
  }

  /** Ends with true when it is there. */
  private async open(): Promise<true> {
    if (this.content !== undefined) return true
    try {
      const content = this.load()
      this.content = content instanceof Promise ? await content : content
      this.failed = false
      return true
    } catch (error) {
      console.error('A screen could not be loaded:', error)
      this.failed = true
      throw error
    }
  }

  again(): void {
    this.failed = false
    // The page shows it if that fails, too.
    this.open().catch(() => {})
  }
}

/** A screen whose code loads when it is first shown. What fails can be tried again. */
export const LoadedScreen = page(
  ({ load }: { load: Load }) => new LoadedScreenState(load),
  (page) => {
    if (page.failed) return <BrokenPage again={() => page.again()} />
    if (page.content === undefined) return <ComingPage />
    return <PageGuard instead={(again) => <BrokenPage again={again} />}>{page.content}</PageGuard>
  },
)
