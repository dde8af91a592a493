import { observer } from 'mobx-react-lite'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { showQVEDialogUntilAnimateFinish } from '../navigator/QVNavigator'
import { type ButtonLook, CommonButton } from '../widgets/CommonButton'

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
  return (
    <section
      aria-label={content}
      className="flex max-h-[85%] w-300 flex-col rounded-12 bg-cover bg-dark02 text-center text-14 text-white02"
      style={{ backgroundImage: bgImage && `url(${JSON.stringify(bgImage)})` }}
    >
      <div className="flex min-h-0 flex-col items-center overflow-y-auto overscroll-contain px-28 pt-24">
        {title && <h2 className="mt-4 mb-8 font-medium text-18">{title}</h2>}
        {hasIcon && <Icon className="mb-14 size-40 shrink-0 text-yellow" strokeWidth={1.5} />}
        {contentView && <div className="mt-4 w-full whitespace-pre-line text-pretty break-words">{contentView}</div>}
      </div>
      <div className={`flex shrink-0 px-24 pt-20 pb-24 ${isRow ? 'flex-wrap gap-12' : 'flex-col gap-10'}`}>
        {actionList.map(({ title, style, onTap }) => (
          <CommonButton
            key={title()}
            look={style}
            className={isRow ? 'min-w-fit flex-[1_1_40%]' : 'w-full'}
            onClick={() => (onTap ? onTap(close) : close())}
          >
            {title()}
          </CommonButton>
        ))}
      </div>
    </section>
  )
})

interface ShowOptions extends Omit<Hint, 'actionList' | 'hasIcon'> {
  actionList?: Hint['actionList']
  /** Whether a tap beside the dialog closes it. */
  barrierDismissible?: boolean
  /** The phone's back closes it neither. */
  staysOnBack?: boolean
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
    ...hint
  }: ShowOptions) =>
    showQVEDialogUntilAnimateFinish<T>(
      'QVCommonHintDialog',
      (close) => <HintDialog {...hint} actionList={actionList} close={close as Close} />,
      { barrierDismissible, staysOnBack, transition: 'scale' },
    ),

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
      { barrierDismissible },
    )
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
