import { observer } from 'mobx-react-lite'
import { pasteText } from 'platform/clipboard'
import { CaptchaButton, CommonTextField, TextFieldAction } from 'qv_common/widgets/CommonTextField'
import type { CountDown } from 'qv_common/widgets/CountDown'
import { codeFormat } from 'qv_common/widgets/textFormats'
import type { ComponentProps } from 'react'
import { localized } from '../common/localized'

type FieldProps = ComponentProps<typeof CommonTextField>

interface CodeProps extends FieldProps {
  countDown: CountDown
  /** Asks for the code. */
  onSend: () => void
  /** There is nobody yet to send it to. */
  hasNoReceiver?: boolean
}

/** A code that the exchange sends by text message or e-mail. */
export const CodeField = observer(({ countDown, onSend, hasNoReceiver, ...field }: CodeProps) => (
  <CommonTextField format={codeFormat(6)} inputMode="numeric" autoComplete="one-time-code" {...field}>
    <CaptchaButton countDown={countDown} disabled={hasNoReceiver} onPressed={onSend}>
      {localized('captcha_code_title')}
    </CaptchaButton>
  </CommonTextField>
))

/** The code that an authenticator app shows. */
export const AuthenticatorField = observer((field: FieldProps) => {
  const { controller } = field
  const paste = async () => {
    controller.text = codeFormat(6)((await pasteText()) ?? '') || controller.text
  }
  return (
    <CommonTextField format={codeFormat(6)} inputMode="numeric" {...field}>
      <TextFieldAction onPressed={paste}>{localized('paste')}</TextFieldAction>
    </CommonTextField>
  )
})
