import { observed, type PageState } from 'platform/PageState'
import { untilDone, wait } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { currentUserId } from 'qv_common/model/currentUser'
import { askBeforeLeaving, QVNavigator } from 'qv_common/navigator/QVNavigator'
import { type Look, sayUnknown } from 'qv_common/network/moveMoney'
import { withLoading } from 'qv_common/network/withLoading'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from '../../assets/localized'
import { MessageHelper } from '../../calls/chatSdk'
import { PLNetworkError } from '../../calls/PLNetwork'
import { findSent, type Sending } from '../../calls/sentPackets'
import type { RedPacketRecordInfo } from '../../model/records'
import { openRecords } from '../../openPages'

/** Where the user sees what has been sent. */
export const look: Look = {
  get title() {
    return localized('redpacket_record')
  },
  open: () => openRecords({ isSent: true }),
}

/** The page that pays for the packet, in a window of its own. */
interface Sender extends PageState {
  readonly send: () => Promise<void>
  /** Puts a packet into the chat that was paid for although its answer is lost. */
  deliverFound(found: RedPacketRecordInfo, lost: Sending): Promise<void>
}

/** The way of a packet that is paid for into its chat. Where it stops, the next tap goes on, and nothing is paid again. */
export class Delivery {
  /** The packet whose answer never came: it may be paid for. */
  lost?: Sending = undefined
  #next?: () => Promise<void>
  #isRunning = false
  /** Who has paid. Nothing of it goes on for anybody who signs in meanwhile. */
  #payer?: string
  /** The chat has the message: only the page is still to close. */
  #hasArrived = false

  constructor(private readonly page: Sender) {
    observed(this)
  }

  /** For a page that just opens. With it what is paid for would be lost on its way, so that is asked about first. */
  guard(): void {
    askBeforeLeaving(() => {
      const isMissing = this.#next ? !this.#hasArrived : this.lost !== undefined
      if (isMissing && !this.#isRunning) void this.#askWhetherToLeave()
      return isMissing || this.#isRunning
    })
    // The network often comes back soon after it has cost an answer.
    this.page.whileVisible(
      () => [this.lost],
      (lost) => lost && untilDone(3000, async () => !this.#isRunning && (await this.#find(lost)) === 'sent'),
    )
  }

  async #askWhetherToLeave(): Promise<void> {
    const isLeaving = await QVCommonHintDialog.show<boolean>({
      content: localized(this.#next ? 'paid_not_delivered' : 'perhaps_paid'),
      isRowAction: true,
      actionList: [
        { title: () => localized('leave'), style: 'gray', onTap: (close) => close(true) },
        QVCommonHintAction.sure(localized('send_again'), { onTap: (close) => close(false) }),
      ],
    })
    if (isLeaving) QVNavigator.pop()
    else if (isLeaving === false) await this.page.send()
  }

  /** Goes on with the last packet. False where there is none, or none that was paid for: only then is another one paid. */
  async finishLast(): Promise<boolean> {
    if (this.#isRunning) return true
    if (this.#next) {
      await this.run(() => this.go())
      return true
    }
    const { lost } = this
    const outcome = lost ? await this.run(() => this.#find(lost)) : 'not sent'
    if (outcome === 'unknown') sayUnknown(look)
    return outcome !== 'not sent'
  }

  /** The last packet may be paid for although it can't be found: whether the user wants another one all the same. */
  async wantsAnother(): Promise<boolean> {
    if (!this.lost) return true
    const answer = await QVCommonHintDialog.show<boolean>({
      title: commonLocalized('结果未知'),
      content: commonLocalized('未收到交易所的答复'),
      actionList: [
        QVCommonHintAction.sure(look.title, { onTap: (close) => [close(), look.open()] }),
        { title: () => localized('put_in_redpacket'), style: 'gray', onTap: (close) => close(true) },
      ],
    })
    return answer ?? false
  }

  /** For a packet without an answer: whether it is found to be paid for. It is looked for until that is known. */
  async lose(packet: Sending): Promise<boolean> {
    this.lost = packet
    return (await this.#find(packet)) === 'sent'
  }

  async #find(lost: Sending): Promise<'sent' | 'not sent' | 'unknown'> {
    const found = await findSent(lost)
    if (found === undefined || currentUserId() !== this.#payer) return 'unknown'
    if (!found) return 'not sent'
    // Two may look for it at a time.
    if (lost === this.lost) await this.run(() => this.page.deliverFound(found, lost))
    return 'sent'
  }

  pay(act: () => Promise<void>): Promise<void> {
    this.#payer = currentUserId()
    return this.run(act)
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
    if (currentUserId() !== this.#payer) return
    this.#next = next
    this.lost = undefined
    try {
      await next?.()
    } catch (error) {
      console.warn(`A red packet has not reached its chat: ${error}`)
      const reason =
        error instanceof PLNetworkError && !error.mayBeDone ? error.message : localized('paid_not_delivered')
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
      this.#next = async () => {
        // With the warning that may lie over the page.
        QVNavigator.popToRoot()
        QVNavigator.pop()
      }
      await this.#next()
    })
}
