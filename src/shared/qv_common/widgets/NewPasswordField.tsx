import { observer } from 'mobx-react-lite'
import { commonLocalized } from '../common/commonLocalized'
import { QVLoginUtils } from '../utils/QVLoginUtils'
import { CommonTextField } from './CommonTextField'
import { TextController } from './TextController'

/** It travels encrypted in one block. */
const mostBytes = 117

export const newPassword = () =>
  new TextController({
    obscured: true,
    check(text) {
      if (new TextEncoder().encode(text).length > mostBytes) return commonLocalized('password_too_long')
      return QVLoginUtils.isValidatePassword(text) ? '' : commonLocalized('paswword_invalidate_tips')
    },
  })

interface Props {
  controller: TextController
  title: string
  placeholder: string
}

/** A password to be. What it still lacks stands under it while it is typed. */
export const NewPasswordField = observer(({ controller, ...texts }: Props) => (
  <CommonTextField
    {...texts}
    controller={controller}
    autoComplete="new-password"
    autoCapitalize="none"
    enterKeyHint="next"
    onChange={() => controller.validate()}
  />
))
