import { watchNetwork } from 'platform/network'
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
    void this.open()
    this.own(watchNetwork((isOnline) => isOnline && this.failed && void this.open()))
  }

  async open(): Promise<void> {
    this.failed = false
    try {
      const content = this.load()
      this.content = content instanceof Promise ? await content : content
    } catch (error) {
      console.error('A screen could not be loaded:', error)
      this.failed = true
    }
  }
}

/** A screen whose code loads when it is first shown. What fails can be tried again. */
export const LoadedScreen = page(
  ({ load }: { load: Load }) => new LoadedScreenState(load),
  (page) => {
    if (page.failed) return <BrokenPage again={() => void page.open()} />
    if (page.content === undefined) return <ComingPage />
    return <PageGuard instead={(again) => <BrokenPage again={again} />}>{page.content}</PageGuard>
  },
)
