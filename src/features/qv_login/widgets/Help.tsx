import { observer } from 'mobx-react-lite'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { QVCommonHintDialog } from 'qv_common/dialog/QVCommonHintDialog'
import { QVLoginUtils } from 'qv_common/utils/QVLoginUtils'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { pushWebPage } from 'qv_common/widgets/pushWebPage'
import { localized } from '../common/localized'

function openCustomerService(): void {
  const url = QVLoginUtils.csUrl()
  if (url) void pushWebPage(url, { title: localized('custom_service') })
  else CommonToast.show(commonLocalized('network_connect_fail'))
}

/** For who can prove nothing any more. */
export const CustomerServiceHelp = observer(() => (
  <p className="mt-10 text-pretty text-12 text-gray02">
    {localized('forget_pwd_tips')}
    <button type="button" className="-my-14 py-14 font-medium underline" onClick={openCustomerService}>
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
