import { observer } from 'mobx-react-lite'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { ListRow } from 'qv_common/widgets/ListRow'
import { localized } from '../../assets/localized'
import { maskAccount } from '../../model/mask'
import { openPasswordPage } from '../../openPages'
import type { SafeAuthType } from './QVUserCenterSafeAuthPage'
import { SafeState } from './SafeState'

const texts = {
  phone: {
    title: '手机认证',
    text: '手机验证可为您提供账户及提现提供保护。',
    note: 'APP暂不支持手机修改和找回，请移步官网进行操作',
  },
  email: {
    title: '邮箱认证',
    text: '邮箱验证验证可为您提供账户及提现提供保护。',
    note: '您已认证邮箱，邮箱暂不支持修改',
  },
} as const

/** The bound phone or e-mail address, which can only be changed on the exchange's website. */
export const QVUserCenterSafeAuthStatePage = observer(({ type }: { type: SafeAuthType }) => {
  const { email = '', userName = '' } = QVUserInfoManager.sharedInstance.user
  const { title, text, note } = texts[type]
  return (
    <SafeState title={localized(title)} icon="icon_safe_phone.png" text={localized(text)}>
      <p className="mt-24 text-center text-16 text-white02">{maskAccount(type === 'email' ? email : userName)}</p>
      <p className="mt-12 text-balance text-center text-12 text-gray02">{localized(note)}</p>
    </SafeState>
  )
})

/** The fund password, which can be changed. */
export const QVUserCenterSafeSecurityStatePage = observer(() => (
  <SafeState
    title={localized('资金密码认证')}
    icon="icon_security_fund.png"
    text={localized('资金密码验证可为您提供账户及提现保护。')}
  >
    <ListRow title={localized('更改资金密码')} onTap={() => void openPasswordPage({ type: 'payPasswordModify' })} />
  </SafeState>
))
