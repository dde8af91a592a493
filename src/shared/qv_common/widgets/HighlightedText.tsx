import { observer } from 'mobx-react-lite'

interface Props {
  /** "撤销全部${5}笔委托": what stands between the braces is highlighted. */
  text: string
  highlight?: string
}

export const HighlightedText = observer(({ text, highlight = 'text-red' }: Props) =>
  text.split(/\$\{(.*?)\}/).map((part, index) =>
    index % 2 ? (
      <span key={index} className={highlight}>
        {part}
      </span>
    ) : (
      part
    ),
  ),
)
