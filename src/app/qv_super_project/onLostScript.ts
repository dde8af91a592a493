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
let wasAsked = false
/** Since the user has answered. Not all that tries again by itself says so. */
let wasTapped = true
const noteTap = () => {
  wasTapped = true
}

/** Offers a new start where nothing else brings a script: once for what is tried again by itself, and at each tap. */
export async function onLostScript(error: Error): Promise<void> {
  await wait(0)
  const isTap = !isTakenAgain(error)
  if (!isTap && wasAsked) return
  if (!(await needsNewStart(error).catch(() => false))) {
    // Or a tap that needs a script would do nothing when that does not come.
    if (isTap) CommonToast.show(commonLocalized('network_connect_fail'))
  } else if ((isTap && wasTapped) || !wasAsked)
    await question.run(async () => {
      wasAsked = true
      // It holds since the lock, too, may miss its script.
      if (await QVCommonHintDialog.ask({ content: localized('start_anew'), holds: true })) location.reload()
      wasTapped = false
      addEventListener('click', noteTap, { once: true, capture: true })
    })
}
