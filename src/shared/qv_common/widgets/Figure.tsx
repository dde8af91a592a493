import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { commonLocalized } from '../common/commonLocalized'
import { QVCommonHintAction, QVCommonHintDialog } from '../dialog/QVCommonHintDialog'
import { HighlightedText } from './HighlightedText'

interface ExplainedProps {
  /** Over the explanation, when the label is another. */
  title?: string
  /** What stands between the braces of "${70%}" is highlighted. */
  explanation: string
  children: string
}

/** A label that tells what it means, for who taps it. */
export const ExplainedLabel = observer(({ title, explanation, children }: ExplainedProps) => (
  <button
    type="button"
    className="relative text-start underline decoration-dashed decoration-dark06 underline-offset-4 after:absolute after:-inset-12"
    onClick={() =>
      void QVCommonHintDialog.show({
        title: title ?? children,
        contentView: <HighlightedText text={explanation} />,
        actionList: [QVCommonHintAction.sure(commonLocalized('好的'))],
      })
    }
  >
    {children}
  </button>
))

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
    {explanation ? <ExplainedLabel explanation={explanation}>{label}</ExplainedLabel> : label}
    <div className="break-words pt-4 text-14 text-white02">{children}</div>
  </div>
))
