import { observer } from 'mobx-react-lite'
import { device } from 'platform/device'
import { createPortal } from 'react-dom'
import { commonLocalized } from '../common/commonLocalized'
import type { TextController } from './TextController'

/**
 * A bar on top of the iOS keyboard, whose number pad has no key that closes it. Stands beside the field in the view, and
 * takes its room from the pages above.
 */
export const IOSKeyboardAction = observer(
  ({ controller, tipText }: { controller: TextController; tipText: string }) => {
    if (!device.isIOS || !controller.hasFocus) return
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
  },
)
