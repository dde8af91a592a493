import { observer } from 'mobx-react-lite'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { useEffect } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

const Close = images['icon_close.png']
const Verify = images['icon_verify.png']

/** A bubble over the payee's account. It closes by itself. */
const PaymentTipsView = observer(function PaymentTipsView({ close }: { close: () => void }) {
  useEffect(() => {
    const timer = setTimeout(close, 4000)
    return () => clearTimeout(timer)
  }, [close])
  return (
    <button
      type="button"
      className="mt-144 flex w-276 flex-col items-center self-start text-16 text-label"
      onClick={() => close()}
    >
      <span className="flex w-full items-center gap-12 rounded-4 bg-(--qv_common-redFill) p-16 text-left">
        <Verify className="size-34 shrink-0" strokeWidth={1.5} />
        <span className="flex-1 text-pretty">{localized('confirm.remind_not_remarks')}</span>
        <Close className="size-14 shrink-0 self-start" />
      </span>
      <span className="h-12 w-20 bg-(--qv_common-redFill) [clip-path:polygon(0_0,100%_0,50%_100%)]" />
    </button>
  )
})

/** Who is about to pay is told what not to write into the transfer's remark. */
export const showPaymentTips = () =>
  showQVEDialog<void>('PaymentTipsView', (close) => <PaymentTipsView close={close} />, {
    barrierColor: 'rgb(0 0 0 / 0.7)',
  })
