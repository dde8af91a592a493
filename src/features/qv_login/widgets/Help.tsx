import { observer } from 'mobx-react-lite'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { openServicePage } from 'qv_common/utils/servicePages'
import { localized } from '../assets/localized'

/** For who can prove nothing any more. */
export const CustomerServiceHelp = observer(() => (
  <p className="mt-10 text-pretty text-12 text-gray02">
    {localized('forget_pwd_tips')}
    <button
      type="button"
      className="-my-14 py-14 font-medium underline"
      onClick={() => void openServicePage('onlineServiceUrl', localized('custom_service'))}
    >
      {localized('forget_pwd_on_line_tips')}
    </button>
    {localized('forget_pwd_reset_tips')}
  </p>
))

const showAdvice = () =>
  QVCommonHintDialog.show({
    title: localized('tips'),
    contentView: <p className="text-left">{localized('cant_recieve_desc')}</p>,
  })

/** For who waits for a code. */
export const NoCodeHelp = observer(() => (
  <button type="button" className="mt-8 min-h-40 self-start font-medium text-12 text-red" onClick={showAdvice}>
    {localized('cant_recieve_tips')}
  </button>
))
