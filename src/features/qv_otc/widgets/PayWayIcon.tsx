import { observer } from 'mobx-react-lite'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { images } from '../assets/images'
import { payWayOf, payWayPicture } from '../stores/QVOtcPayWayStore'

const Default = images['icon_pay_way_default.png']

/** The sign of a pay way, by its number. */
export const PayWayIcon = observer(({ type, className = 'size-16' }: { type?: number; className?: string }) => (
  <CommonImage
    src={payWayPicture(payWayOf(type), 'pay1')}
    className={`shrink-0 ${className}`}
    placeholder={<Default className={`shrink-0 text-gray02 ${className}`} />}
  />
))
