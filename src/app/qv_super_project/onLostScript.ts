import { isTakenAgain } from 'platform/network'
import { wait } from 'platform/timer'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { Attempt } from 'qv_common/utils/Attempt'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { localized } from './common/localized'

const scriptOf = (page: Document) => page.querySelector('script[type=module]')?.getAttribute('src')

/** Whether the server's page names another script than the open one. */
async function hasNewBuild(): Promise<boolean> {
  const page = await (await fetch(location.href, { cache: 'no-store' })).text()
  const script = scriptOf(new DOMParser().parseFromString(page, 'text/html'))
  return !!script && script !== scriptOf(document)
}

const question = new Attempt()
let wasAsked = false

/** A new build may have taken the scripts of this one from the server: then the user may start it. */
export async function onLostScript(error: Error): Promise<void> {
  await wait(0)
  const isTap = !isTakenAgain(error)
  if (!(await hasNewBuild().catch(() => false))) {
    // Or a tap that needs a script would do nothing when that does not come.
    if (isTap) CommonToast.show(commonLocalized('network_connect_fail'))
  } else if (isTap || !wasAsked)
    await question.run(async () => {
      // What is tried again by itself asks no second time.
      wasAsked = true
      // It holds since the lock, too, may miss its script.
      if (await QVCommonHintDialog.ask({ content: localized('new_version'), holds: true })) location.reload()
    })
}
