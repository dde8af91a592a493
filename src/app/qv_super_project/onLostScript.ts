import { isTakenAgain } from 'platform/network'
import { wait } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { Attempt } from 'qv_common/utils/Attempt'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from './common/localized'

const scriptOf = (page: Document) => page.querySelector('script[type=module]')?.getAttribute('src')

/**
 * Whether only a new start brings a lost script: there is a new build, or the browser is Firefox, which never asks again
 * for a script that failed once. Without the server's page nothing does.
 */
async function needsNewStart({ message }: Error): Promise<boolean> {
  const page = await (await fetch(location.href, { cache: 'no-store' })).text()
  const script = scriptOf(new DOMParser().parseFromString(page, 'text/html'))
  return !!script && (script !== scriptOf(document) || /^error loading dynamically imported module/i.test(message))
}

const question = new Attempt()
/** All that was lost so far, and how much of it the user has been asked about. */
const lost = new Set<string>()
let asked = 0
let tappedAt = Number.NEGATIVE_INFINITY
const noteTap = () => {
  tappedAt = performance.now()
}

/** Offers a new start where nothing else helps: once for all that is lost, and again at each tap that needs some of it. */
export async function onLostScript(error: Error): Promise<void> {
  lost.add(error.message)
  // Pages try again every few seconds, as for balances: that asks no second time.
  if (lost.size === asked && performance.now() - tappedAt > 1000) return
  await wait(0)
  if (await needsNewStart(error).catch(() => false))
    await question.run(async () => {
      // It holds since the lock, too, may miss its script.
      if (await QVCommonHintDialog.ask({ content: localized('start_anew'), holds: true })) location.reload()
      asked = lost.size
      tappedAt = Number.NEGATIVE_INFINITY
      addEventListener('click', noteTap, true)
    })
  // Or a tap that needs a script would do nothing when that does not come.
  else if (!isTakenAgain(error)) CommonToast.show(commonLocalized('network_connect_fail'))
}
