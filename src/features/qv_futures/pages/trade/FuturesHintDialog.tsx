import { observer } from 'mobx-react-lite'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import type { ReactNode } from 'react'

const FuturesHintDialog = {
  /** A small card under an element at the right of the page, or above a low one, until a tap beside it. */
  show(anchor: Element, content: ReactNode): Promise<undefined> {
    const { top, bottom } = anchor.getBoundingClientRect()
    const place = bottom < 0.75 * innerHeight ? { top: bottom + 5 } : { bottom: innerHeight - top + 5 }
    return showQVEDialog<undefined>(
      'FuturesHintDialog',
      () => (
        <div
          role="tooltip"
          className="absolute right-14 min-w-170 max-w-240 rounded-4 bg-dark03 p-8 text-12 text-gray02 shadow-lg"
          style={place}
        >
          {content}
        </div>
      ),
      { barrierColor: 'transparent' },
    )
  },
}

interface HintProps {
  content: ReactNode
  children: string
  className?: string
}

/** A label that a tap explains. */
export const HintLabel = observer(({ content, children, className = '' }: HintProps) => (
  <button
    type="button"
    className={`relative shrink-0 text-gray02 underline decoration-dashed underline-offset-2 after:absolute after:-inset-6 ${className}`}
    onClick={({ currentTarget }) => void FuturesHintDialog.show(currentTarget, content)}
  >
    {children}
  </button>
))
