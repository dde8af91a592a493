import { observer } from 'mobx-react-lite'
import { pasteText } from 'platform/clipboard'
import { done } from 'platform/read'
import { type ComponentProps, useLayoutEffect, useRef, useState } from 'react'
import { commonLocalized } from '../common/commonLocalized'
import { General } from '../network/General'
import { withErrors } from '../network/withLoading'
import { CaptchaButton, CommonTextField, TextFieldAction } from './CommonTextField'
import { CommonToast } from './CommonToast'
import { CountDown } from './CountDown'
import { codeFormat } from './textFormats'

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
      {commonLocalized('发送验证码')}
    </CaptchaButton>
  </CommonTextField>
))

/** What the code is for and, where it does not go to the user's own address, to whom. */
interface CodeRequest {
  type: string
  currency?: string
  email?: string
  countryCode?: string
  mobile?: string
}

/** Sends a code to the signed-in user, and tells whether it is on its way. */
async function sendUserCode(request: CodeRequest): Promise<boolean> {
  const params = { currency: '', email: '', countryCode: '', mobile: '', ...request }
  return (await General.ask('vip', 'userSendCode', params, done, withErrors)) ?? false
}

interface UserCodeProps extends FieldProps, Pick<CodeProps, 'hasNoReceiver'> {
  request: CodeRequest
  /** What the button says of the last second. */
  last?: number
  /** The code is on its way. */
  onSent?: () => void
}

/** A code for the signed-in user. The field sends it by itself and counts until the next may be asked for. */
export const UserCodeField = observer(function UserCodeField({ request, last, onSent, ...field }: UserCodeProps) {
  const [countDown] = useState(() => new CountDown())
  const isHere = useRef(false)
  useLayoutEffect(() => {
    isHere.current = true
    return () => {
      isHere.current = false
      countDown.end()
    }
  }, [countDown])
  const send = async () => {
    if (!(await sendUserCode(request)) || !isHere.current) return
    countDown.start(120, last)
    onSent?.()
    field.controller.focus()
  }
  return (
    <CodeField
      title={commonLocalized('动态验证码')}
      placeholder={commonLocalized('请输入验证码')}
      {...field}
      countDown={countDown}
      onSend={send}
    />
  )
})

/** The code that an authenticator app shows. */
export const AuthenticatorField = observer((field: FieldProps) => {
  const { controller, onChange } = field
  const paste = async () => {
    const pasted = await pasteText()
    if (pasted === undefined) return CommonToast.show(commonLocalized('no_clipboard'))
    const text = codeFormat(6)(pasted)
    if (!text) return
    controller.text = text
    onChange?.(text)
  }
  return (
    <CommonTextField
      title={commonLocalized('谷歌验证')}
      placeholder={commonLocalized('谷歌验证码')}
      format={codeFormat(6)}
      inputMode="numeric"
      {...field}
    >
      <TextFieldAction onPressed={paste}>{commonLocalized('粘贴')}</TextFieldAction>
    </CommonTextField>
  )
})
