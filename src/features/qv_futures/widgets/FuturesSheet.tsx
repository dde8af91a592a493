import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import type { ReactNode } from 'react'
import { localized } from '../assets/localized'

interface Props {
  /** Nothing where the sheet has tabs instead. */
  title?: ReactNode
  children: ReactNode
  onConfirm: () => void
  confirmText?: string
  /** In place of the button that only closes. */
  onCancel: () => void
  cancelText?: string
  /** Why nothing can be confirmed. */
  problem?: string
}

/** A sheet of the contract pages: what it is about, then two buttons. It scrolls when the keyboard leaves it too little. */
export const FuturesSheet = observer((props: Props) => {
  const { title, children, onConfirm, confirmText = localized('确认'), onCancel } = props
  const { cancelText = commonLocalized('cancel'), problem } = props
  return (
    <section className="flex max-h-[92%] flex-col overflow-hidden rounded-t-12 bg-dark02 text-14 text-white02">
      <div className="flex min-h-0 flex-col gap-16 overflow-y-auto overscroll-contain px-20 pt-20">
        {typeof title === 'string' ? <h2 className="font-medium text-18 text-white01">{title}</h2> : title}
        {children}
      </div>
      {problem && (
        <p role="status" className="shrink-0 px-20 pt-14 text-12 text-red">
          {problem}
        </p>
      )}
      <div className="grid shrink-0 grid-cols-2 gap-10 px-20 pt-20 pb-[calc(var(--foot)+14*var(--spacing))]">
        <CommonButton look="gray" className="w-full" onClick={onCancel}>
          {cancelText}
        </CommonButton>
        <CommonButton className="w-full" disabled={!!problem} onClick={onConfirm}>
          {confirmText}
        </CommonButton>
      </div>
    </section>
  )
})

/** A label and its value on one line. */
export const SheetLine = observer(({ label, children }: { label: string; children: ReactNode }) => (
  <p className="flex items-baseline justify-between gap-12 text-12">
    <span className="text-gray02">{label}</span>
    <span className="min-w-0 break-words text-right text-white01">{children}</span>
  </p>
))
