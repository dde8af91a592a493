import { format } from 'date-fns/format'
import { observer } from 'mobx-react-lite'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { isAuthMerchant, type QVOtcUser } from '../model/QVOtcUser'
import { OTCAvatar, VerifiedBadge } from './OTCAvatar'

const Yes = images['icon_selected.png']
const No = images['icon_no.png']

/** Who somebody is in the trade between people, and how they have traded. */
export const OTCUserHeader = observer(({ user }: { user: QVOtcUser }) => {
  const marks = [
    ['邮箱认证', user.hasEmailAuthen],
    ['手机认证', user.hasMobileAuthen],
    ['高级认证', user.hasAdvancedAuthen],
  ] as const
  const figures = [
    ['30成单数', user.last30dTradeTimes],
    ['30日成单率', user.last30dTradeRatio],
    ['总成单数', user.totalTradeTimes],
  ] as const
  const name = user.nickName || user.userName
  return (
    <header className="flex shrink-0 flex-col gap-16 border-dark04 border-b px-16 pb-16 text-12 text-gray02">
      <div className="flex items-center gap-12">
        <OTCAvatar name={name} url={user.headUrl} className="size-42 text-18" />
        <div className="min-w-0">
          <h1 className="flex items-center gap-8 font-medium text-16 text-white01">
            <span className="truncate">{name}</span>
            {isAuthMerchant(user) && <VerifiedBadge />}
          </h1>
          <p>
            {localized('注册时间')} {format(user.registerTime, 'yyyy.MM.dd')}
            {user.earnest && ` | ${localized('保证金')} ${user.earnest}`}
          </p>
        </div>
      </div>
      <ul className="flex flex-wrap gap-x-16 gap-y-6">
        {marks.map(([label, is]) => (
          <li key={label} className="flex items-center gap-4">
            {is ? <Yes className="size-14 text-green" /> : <No className="size-14" />}
            {localized(label)}
          </li>
        ))}
      </ul>
      <dl className="flex justify-between">
        {figures.map(([label, value]) => (
          <div key={label} className="flex flex-col-reverse">
            <dt>{localized(label)}</dt>
            <dd className="font-medium text-18 text-white01">{value}</dd>
          </div>
        ))}
      </dl>
    </header>
  )
})
