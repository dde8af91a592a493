import { compareShallow } from 'mobx'
import { lightHaptic } from 'platform/device'
import { observed } from 'platform/PageState'
import { wait } from 'platform/timer'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { openLogin } from 'qv_common/utils/signedIn'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { tradeLocalized } from '../common/tradeLocalized'

/** A double tap counts as one: nobody has read in that time what the second tap confirms. */
const readingTime = 300

/** The order buttons of a trading page: one attempt at an order runs at a time. */
export class OrderTaps {
  isPlacing = false

  constructor() {
    observed(this)
  }

  /**
   * A tap of a signed-in user; others are led to the log-in page. `read` gives the order as the screen shows it. While
   * an attempt asks the user or the exchange, a link may bring in another market, another window another user, and the
   * user may type another price or go elsewhere: it asks for anything only while `isShown()`. What is confirmed goes out
   * as it was read, or the user hears that it doesn't.
   */
  async run<F extends object>(
    read: () => F,
    attempt: (form: F, isShown: () => boolean) => Promise<void>,
  ): Promise<void> {
    lightHaptic()
    if (!QVUserInfoManager.sharedInstance.isLogin) {
      await openLogin()
      return
    }
    if (this.isPlacing) return
    this.isPlacing = true
    try {
      const form = read()
      const isHere = stillHere()
      await attempt(form, () => isHere() && compareShallow(form, read()))
      await wait(readingTime)
    } finally {
      this.isPlacing = false
    }
  }
}

/** Who has confirmed something has to hear that it does not go out, wherever they are by then. Nobody else does. */
export function sayNotSent(isTheirs: () => boolean): undefined {
  if (isTheirs()) CommonToast.show(tradeLocalized('trade_not_sent'), { duration: 4000 })
}

/** No answer is no refusal: the order may stand. Only the user can decide to send it again. */
export const showUnknownOutcome = () =>
  QVCommonHintDialog.warn({
    title: tradeLocalized('委托结果未知'),
    content: tradeLocalized('未收到交易所的答复，委托可能已经提交。请先查看当前委托，再决定是否重新下单。'),
  })
