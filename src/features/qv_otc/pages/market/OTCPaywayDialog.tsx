import { observer } from 'mobx-react-lite'
import { showQVEActionDialog } from 'qv_common/navigator/QVNavigator'
import { CommonSheet } from 'qv_common/widgets/CommonSheet'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { payWayName, payWays } from '../../stores/QVOtcPayWayStore'
import { PayWayIcon } from '../../widgets/PayWayIcon'

const Arrow = images['icon_arrow_right_gray.png']

const OTCPaywayDialog = observer(({ close }: { close: (type?: number) => void }) => (
  <CommonSheet title={localized('new.choose_payment_methods')} onClose={() => close()} className="max-h-380">
    {payWays.items.map((payWay) => (
      <button
        key={payWay.accountType}
        type="button"
        className="flex h-44 items-center gap-10 border-dark04 border-b text-left"
        onClick={() => close(payWay.accountType)}
      >
        <PayWayIcon type={payWay.accountType} />
        <span className="min-w-0 flex-1 truncate">{payWayName(payWay)}</span>
        <Arrow className="size-16 shrink-0 text-gray02" />
      </button>
    ))}
  </CommonSheet>
))

/** Asks how the money shall go. It ends with the pay way's number, or with nothing. */
export const showOTCPaywayDialog = () =>
  showQVEActionDialog<number>('OTCPaywayDialog', (close) => <OTCPaywayDialog close={close} />)
