import { observer } from 'mobx-react-lite'
import { device } from 'platform/device'
import { observed } from 'platform/PageState'
import { useLayoutEffect } from 'react'
import { createPortal } from 'react-dom'
import { commonLocalized } from '../common/commonLocalized'
import type { TextController } from './TextController'

/** The field whose bar stands there: only one does, whichever field is typed in. */
const bar = observed({ field: undefined as TextController | undefined })

/**
 * A bar on top of the iOS keyboard, whose number pad has no key that closes it. Stands beside the field in the view, and
 * takes its room from the pages above.
 */
export const IOSKeyboardAction = observer(function IOSKeyboardAction(props: {
  controller: TextController
  tipText: string
}) {
  const { controller, tipText } = props
  const { hasFocus } = controller
  useLayoutEffect(() => {
    if (!hasFocus) return
    bar.field = controller
    return () => {
      // The pages grow when it goes: a tap that leaves the field must have reached its button by then.
      setTimeout(() => {
        if (bar.field === controller && !controller.hasFocus) bar.field = undefined
      }, 150)
    }
  }, [controller, hasFocus])
  if (!device.isIOS || bar.field !== controller) return
  return createPortal(
    <div className="flex h-40 shrink-0 items-center bg-dark04 text-13 text-gray01">
      <span className="w-64" />
      <span className="flex-1 truncate text-center">{tipText}</span>
      <button type="button" className="h-full min-w-64 px-12 font-medium" onClick={() => controller.unfocus()}>
        {commonLocalized('Done')}
      </button>
    </div>,
    document.getElementById('root') as HTMLElement,
  )
})
