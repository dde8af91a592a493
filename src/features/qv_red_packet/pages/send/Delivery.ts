import { wait } from 'platform/timer'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { askBeforeLeaving, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../../assets/localized'
import { MessageHelper } from '../../calls/chatSdk'
import { PLNetworkError } from '../../calls/PLNetwork'

/** The way of a packet that is paid for into its chat. Where it stops, the next tap goes on, and nothing is paid again. */
export class Delivery {
  #next?: () => Promise<void>
  #isRunning = false
  /** The chat has the message: only the page is still to close. */
  #hasArrived = false

  /** For a page that just opens. With it what is paid for would be lost on its way, so that is asked about first. */
  guard(): void {
    askBeforeLeaving(() => {
      const isMissing = this.isUnderway && !this.#hasArrived
      if (isMissing && !this.#isRunning) void this.#askWhetherToLeave()
      return isMissing || this.#isRunning
    })
  }

  async #askWhetherToLeave(): Promise<void> {
    const isLeaving = await QVCommonHintDialog.show<boolean>({
      content: localized('paid_not_delivered'),
      isRowAction: true,
      actionList: [
        { title: () => localized('leave'), style: 'gray', onTap: (close) => close(true) },
        QVCommonHintAction.sure(localized('send_again'), { onTap: (close) => close(false) }),
      ],
    })
    if (isLeaving) QVNavigator.pop()
    else if (isLeaving === false) await this.run(() => this.go())
  }

  get isUnderway(): boolean {
    return this.#next !== undefined
  }

  /** Runs what pays and delivers. The page stays meanwhile: its window would take the packet's way along. */
  async run<T>(act: () => Promise<T>): Promise<T> {
    this.#isRunning = true
    try {
      return await withLoading(true, act)
    } finally {
      this.#isRunning = false
    }
  }

  /** Takes a step, the last one first if it failed. */
  async go(next = this.#next): Promise<void> {
    this.#next = next
    try {
      await next?.()
    } catch (error) {
      console.warn(`A red packet has not reached its chat: ${error}`)
      const reason =
        error instanceof PLNetworkError && !error.isUnanswered ? error.message : localized('paid_not_delivered')
      CommonToast.show(reason, { duration: 4000 })
    }
  }

  /**
   * The chat may be in another window, so this one closes only when the message is there. A host that says nothing has
   * most likely put it there.
   */
  readonly putIntoChat = (message: Record<string, string>): Promise<void> =>
    this.go(async () => {
      await Promise.race([MessageHelper.addRedPacketMessage(message), wait(5000)])
      this.#hasArrived = true
      // Should the host keep the window, another tap asks it again and pays nothing.
      this.#next = async () => QVNavigator.pop()
      await this.#next()
    })
}
