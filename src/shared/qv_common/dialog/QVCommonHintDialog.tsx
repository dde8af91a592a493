import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { showQVEDialogUntilAnimateFinish } from '../navigator/QVNavigator'
import { type ButtonLook, CommonButton } from '../widgets/CommonButton'
import { CommonCard } from '../widgets/CommonCard'

type Close = (result?: unknown) => void

/** One button of the dialog. */
export interface QVCommonHintAction {
  title: () => string
  style: ButtonLook
  /** Does what the tap is for, and closes the dialog by itself. Without it the tap only closes it. */
  onTap?: (close: Close) => void
}

interface ActionOptions {
  onTap?: QVCommonHintAction['onTap']
}

export const QVCommonHintAction = {
  sure: (text: string, { onTap }: ActionOptions = {}): QVCommonHintAction => ({
    title: () => text,
    style: 'theme',
    onTap,
  }),
  cancel: ({ onTap }: ActionOptions = {}): QVCommonHintAction => ({
    title: () => commonLocalized('cancel'),
    style: 'gray',
    onTap,
  }),
}

interface Hint {
  title?: string
  content?: string
  /** In place of the text. */
  contentView?: ReactNode
  /** The address of a picture behind it all. */
  bgImage?: string
  actionList: readonly QVCommonHintAction[]
  /** Side by side; labels too long for that stand one under the other. */
  isRowAction?: boolean
  hasIcon?: boolean
}

const Icon = images['icon_hint_prompt.png']

const HintDialog = observer(({ close, ...hint }: Hint & { close: Close }) => {
  const { title, content, contentView = content, bgImage, actionList, hasIcon } = hint
  const isRow = hint.isRowAction || (hasIcon && actionList.length === 2)
  const buttons = actionList.map(({ title, style, onTap }) => (
    <CommonButton key={title()} look={style} onClick={() => (onTap ? onTap(close) : close())}>
      {title()}
    </CommonButton>
  ))
  return (
    <CommonCard
      title={title}
      aria-label={content}
      footer={isRow ? buttons : <div className="flex flex-col gap-10 *:w-full">{buttons}</div>}
      className="items-center text-center"
      style={{ backgroundImage: bgImage && `url(${JSON.stringify(bgImage)})` }}
    >
      {hasIcon && <Icon className="mb-14 size-40 text-yellow" strokeWidth={1.5} />}
      {contentView && <div className="w-full whitespace-pre-line text-pretty break-words">{contentView}</div>}
    </CommonCard>
  )
})

interface ShowOptions extends Omit<Hint, 'actionList' | 'hasIcon'> {
  actionList?: Hint['actionList']
  /** Whether a tap beside the dialog closes it. */
  barrierDismissible?: boolean
  /** The phone's back closes it neither. */
  staysOnBack?: boolean
  /** Other pages open beneath it, and nothing but its own buttons closes it. */
  holds?: boolean
}

interface IconOptions extends Pick<ShowOptions, 'contentView' | 'actionList' | 'barrierDismissible'> {
  sureText?: string
  sureOnTap?: QVCommonHintAction['onTap']
}

/** A question or a notice. Each ends with what the dialog was closed with, when it is gone from the screen. */
export const QVCommonHintDialog = {
  show: <T = unknown>({
    actionList = [QVCommonHintAction.sure(commonLocalized('ok'))],
    barrierDismissible,
    staysOnBack,
    holds,
    ...hint
  }: ShowOptions) =>
    showQVEDialogUntilAnimateFinish<T>(
      'QVCommonHintDialog',
      (close) => <HintDialog {...hint} actionList={actionList} close={close as Close} />,
      { place: `${hint.title} ${hint.content}`, barrierDismissible, staysOnBack, holds, transition: 'scale' },
    ),

  /** What the user must have read: nothing closes it but its buttons. */
  warn: (hint: ShowOptions) => QVCommonHintDialog.show({ ...hint, barrierDismissible: false, staysOnBack: true }),

  showWithIcon<T = unknown>(content: string | undefined, options: IconOptions = {}): Promise<T | undefined> {
    const { contentView, sureText = commonLocalized('confirm'), sureOnTap, barrierDismissible } = options
    const { actionList = [QVCommonHintAction.cancel(), QVCommonHintAction.sure(sureText, { onTap: sureOnTap })] } =
      options
    return showQVEDialogUntilAnimateFinish<T>(
      'QVCommonHintDialog',
      (close) => (
        <HintDialog
          hasIcon
          content={content}
          contentView={contentView}
          actionList={actionList}
          close={close as Close}
        />
      ),
      { place: content, barrierDismissible },
    )
  },

  /** Asks yes or no under a title; a tap beside the dialog is a no. */
  async ask(hint: Omit<ShowOptions, 'actionList'>): Promise<boolean> {
    const answer = await QVCommonHintDialog.show<boolean>({
      ...hint,
      isRowAction: true,
      actionList: [
        QVCommonHintAction.cancel(),
        QVCommonHintAction.sure(commonLocalized('confirm'), { onTap: (close) => close(true) }),
      ],
    })
    return answer ?? false
  },

  /** Asks yes or no; a tap beside the dialog is a no. */
  async showDefaultWithIcon(hint: { content?: string; contentView?: ReactNode }): Promise<boolean> {
    const answer = await QVCommonHintDialog.showWithIcon<boolean>(hint.content, {
      contentView: hint.contentView,
      actionList: [
        QVCommonHintAction.cancel({ onTap: (close) => close(false) }),
        QVCommonHintAction.sure(commonLocalized('confirm'), { onTap: (close) => close(true) }),
      ],
    })
    return answer ?? false
  },
}
