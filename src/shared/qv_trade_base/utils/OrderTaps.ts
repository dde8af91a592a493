import { compareShallow } from 'mobx'
import { lightHaptic } from 'platform/device'
import { elapsed } from 'platform/now'
import { observed } from 'platform/PageState'
import { wait } from 'platform/timer'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { noOtherUser, sameUser } from 'qv_common/model/currentUser'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { withLoading } from 'qv_common/network/withLoading'
import { openLogin } from 'qv_common/utils/signedIn'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { tradeLocalized } from '../common/tradeLocalized'

/** A double tap counts as one: nobody has read in that time what the second tap confirms. */
const readingTime = 300
/** As long as a call may take. */
const longestWait = 30_000

/** Since when an order waits, which was confirmed then. What a phone that has slept sends later would meet another price. */
export const isTooLate = (since: number): boolean => elapsed(since) > longestWait

/** What the user has done since the tap. */
export interface Tap {
  /** The page still shows the order as it was. */
  isShown(): boolean
  /** Nothing lies over the page, and no other one. */
  isHere(): boolean
  /** The same user is still there: otherwise nothing more goes out. */
  isTheirs(): boolean
  /** No other user has come, who would hear what has become of the order. */
  mayHear(): boolean
}

/** The order form of a trading page: one attempt at an order runs at a time, and holds nobody who signs in meanwhile. */
export class OrderTaps {
  private placing?: () => boolean = undefined
  private asking?: () => boolean = undefined

  constructor() {
    observed(this)
  }

  get isPlacing(): boolean {
    return !!this.placing?.()
  }
  /** The exchange is asked about the order that the form shows. */
  get isHeld(): boolean {
    return !!this.asking?.()
  }

  /** While the exchange is slow the form takes no taps, but positions can still be closed. */
  async hold<T>(run: () => Promise<T>): Promise<T> {
    const isTheirs = sameUser()
    this.asking = isTheirs
    try {
      return await withLoading(true, run, { holdsPage: false })
    } finally {
      if (this.asking === isTheirs) this.asking = undefined
    }
  }

  /**
   * A tap of a signed-in user; others are led to the log-in page. `read` gives the order as the screen shows it. While
   * an attempt asks the user or the exchange, a link may bring in another market, another window another user, and the
   * user may type another price or go elsewhere: it asks for anything only while `isShown()`. What is confirmed goes out
   * as it was read, or the user hears that it doesn't.
   */
  async run<F extends object>(read: () => F, attempt: (form: F, tap: Tap) => Promise<void>): Promise<void> {
    lightHaptic()
    if (!QVUserInfoManager.sharedInstance.isLogin) {
      await openLogin()
      return
    }
    if (this.isPlacing) return
    const isTheirs = sameUser()
    this.placing = isTheirs
    try {
      const form = read()
      const isHere = stillHere()
      const isShown = () => isHere() && compareShallow(form, read())
      await attempt(form, { isShown, isHere, isTheirs, mayHear: noOtherUser() })
      await wait(readingTime)
    } finally {
      if (this.placing === isTheirs) this.placing = undefined
    }
  }
}

/** Who has confirmed something has to hear that it does not go out, wherever they are by then. Nobody else does. */
export function sayNotSent({ mayHear }: Pick<Tap, 'mayHear'>): undefined {
  if (mayHear()) CommonToast.show(tradeLocalized('trade_not_sent'), { duration: 4000 })
}

/** No answer is no refusal: the order may stand. Only the user can decide to send it again. */
export const showUnknownOutcome = () =>
  QVCommonHintDialog.warn({
    title: tradeLocalized('委托结果未知'),
    content: tradeLocalized('未收到交易所的答复，委托可能已经提交。请先查看当前委托，再决定是否重新下单。'),
  })
