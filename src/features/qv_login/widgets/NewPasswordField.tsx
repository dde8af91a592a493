import { observer } from 'mobx-react-lite'
import { QVLoginUtils } from 'qv_common/utils/QVLoginUtils'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { TextController } from 'qv_common/widgets/TextController'
import { localized } from '../common/localized'

export const newPassword = () =>
  new TextController({
    obscured: true,
    check: (text) => (QVLoginUtils.isValidatePassword(text) ? '' : localized('paswword_invalidate_tips')),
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
