import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { commonLocalized } from '../common/commonLocalized'
import { AuthenticatorField, UserCodeField } from './CodeFields'
import { SubmitButton } from './CommonForm'
import { CommonPage } from './CommonPage'
import { CommonTextField } from './CommonTextField'
import { TextController } from './TextController'

/** What the user has entered, '' for what was not asked. */
export interface SecurityValidation {
  password: string
  dynamicCode: string
  googleCode: string
}

interface SecurityValidationProps {
  /** For what the code is sent: "1099", "1100", "1101" or "1102". */
  sendCodeType: string
  sendCodeCurrency?: string
  needPwd: boolean
  needDynamic: boolean
  needGoogle: boolean
}

class CommonSecurityValidationState extends PageState {
  readonly password = new TextController({
    obscured: true,
    check: (text) => (text.trim() ? '' : commonLocalized('请输入资金密码')),
  })
  readonly dynamicCode = new TextController({
    check: (text) => (text.trim().length === 6 ? '' : commonLocalized('请输入验证码')),
  })
  readonly googleCode = new TextController({
    check: (text) => (text.trim() ? '' : commonLocalized('请输入谷歌验证码')),
  })

  constructor(readonly needs: SecurityValidationProps) {
    super()
  }

  get isComplete(): boolean {
    const { needPwd, needDynamic, needGoogle } = this.needs
    return (
      (!needPwd || this.password.isValid) &&
      (!needDynamic || this.dynamicCode.isValid) &&
      (!needGoogle || this.googleCode.isValid)
    )
  }

  get codeRequest() {
    return { type: this.needs.sendCodeType, currency: this.needs.sendCodeCurrency }
  }

  get entered(): SecurityValidation {
    return {
      password: this.password.text.trim(),
      dynamicCode: this.dynamicCode.text.trim(),
      googleCode: this.googleCode.text.trim(),
    }
  }
}

type Props = SecurityValidationProps & { onDone: (entered: SecurityValidation) => void }

/** Asks for the proofs that a sensitive action needs. Whether they are right is found out by the action's own request. */
export const CommonSecurityValidation = page(
  (props: Props) => new CommonSecurityValidationState(props),
  (page, { onDone }) => (
    <CommonPage title={commonLocalized('安全验证')} className="gap-12" onSubmit={async () => onDone(page.entered)}>
      <Fields page={page} />
      <SubmitButton disabled={!page.isComplete}>{commonLocalized('提交')}</SubmitButton>
      <p className="text-12 text-gray02">{commonLocalized('如果您丢失了密码和安全项，请登录官网进行')}</p>
    </CommonPage>
  ),
)

const Fields = observer(({ page }: { page: CommonSecurityValidationState }) => (
  <>
    {page.needs.needPwd && (
      <CommonTextField
        title={commonLocalized('资金密码验证')}
        placeholder={commonLocalized('资金密码')}
        controller={page.password}
        enterKeyHint="next"
      />
    )}
    {page.needs.needDynamic && (
      <UserCodeField controller={page.dynamicCode} request={page.codeRequest} last={0} enterKeyHint="next" />
    )}
    {page.needs.needGoogle && <AuthenticatorField controller={page.googleCode} enterKeyHint="done" />}
  </>
))
