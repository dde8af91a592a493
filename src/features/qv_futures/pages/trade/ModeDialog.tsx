import { PageState, page } from 'platform/PageState'
import { Attempt } from 'qv_common/utils/Attempt'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { FuturesSheet } from '../../widgets/FuturesSheet'

interface Props<T> {
  title: string
  modes: readonly (readonly [mode: T, label: string])[]
  initial: T
  /** What a mode means, a paragraph each. */
  explain: (mode: T) => readonly string[]
  /** Sends the choice, and tells whether it was accepted. */
  send: (mode: T) => Promise<boolean>
  close: () => void
}

class ModeState<T> extends PageState {
  private readonly attempt = new Attempt()

  constructor(
    public mode: T,
    private readonly props: Props<T>,
  ) {
    super()
  }

  readonly onConfirm = () =>
    this.attempt.run(async () => {
      if (await this.props.send(this.mode)) this.props.close()
    })
}

/** Switches a market between two ways of trading. A refusal leaves the sheet open. */
export const ModeDialog = page(
  (props: Props<string>) => new ModeState(props.initial, props),
  (page, { title, modes, explain, close }) => (
    <FuturesSheet title={title} onCancel={close} onConfirm={() => void page.onConfirm()}>
      <div className="grid grid-cols-2 gap-10">
        {modes.map(([mode, label]) => (
          <CommonButton
            key={mode}
            aria-pressed={mode === page.mode}
            buttonSize="SMALL"
            look={mode === page.mode ? 'theme' : 'gray'}
            className="w-full"
            onClick={() => {
              page.mode = mode
            }}
          >
            {label}
          </CommonButton>
        ))}
      </div>
      <div className="flex flex-col gap-6 text-12 text-gray02">
        {explain(page.mode).map((text) => (
          <p key={text}>{text}</p>
        ))}
      </div>
    </FuturesSheet>
  ),
)
