import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { QVCommonHintDialog } from '../dialog/QVCommonHintDialog'

interface Props {
  label: string
  /** What the label means, for who taps it. */
  explanation?: string
  className?: string
  children: ReactNode
}

/** A value under its label. */
export const Figure = observer(({ label, explanation, className = '', children }: Props) => (
  <div className={`min-w-0 text-12 text-gray02 ${className}`}>
    {explanation ? (
      <button
        type="button"
        className="relative text-start underline decoration-dashed decoration-dark06 underline-offset-4 after:absolute after:-inset-12"
        onClick={() => void QVCommonHintDialog.show({ title: label, content: explanation })}
      >
        {label}
      </button>
    ) : (
      label
    )}
    <div className="break-words pt-4 text-14 text-white02">{children}</div>
  </div>
))
