import { observer } from 'mobx-react-lite'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import type { ReactNode } from 'react'

interface Props {
  title?: string
  actions?: ReactNode
  /** Under the bar, and not scrolled away. */
  top?: ReactNode
  /** The button at the foot; there is none without a text. */
  button?: string
  disabled?: boolean
  onButton?: () => void
  /** Above the button. */
  tips?: ReactNode
  children: ReactNode
}

/** A page with one thing to do, whose button stays in sight. */
export const OTCFrame = observer(({ title, actions, top, button, disabled, onButton, tips, children }: Props) => (
  <main className="flex h-full flex-col bg-dark02 text-14 text-white01">
    <CommonAppBar title={title} useLargeTitle={false} centerTitle actions={actions} />
    {top}
    <div className="flex min-h-0 flex-1 flex-col gap-8 overflow-y-auto px-16 pb-24">{children}</div>
    {button && (
      <footer className="flex shrink-0 flex-col gap-10 px-16 pt-10 pb-[calc(var(--foot)+10px)]">
        {tips}
        <CommonButton className="h-48 w-full" disabled={disabled} onClick={onButton}>
          {button}
        </CommonButton>
      </footer>
    )}
  </main>
))
