import { observer } from 'mobx-react-lite'
import { isCalm } from 'platform/Route'
import { OTCFormatter } from '../../model/OTCFormatter'
import type { QVOtcOrderDetail } from '../../model/QVOtcOrderDetail'

/** A light that runs over the bar, again and again. */
function shimmer(light: HTMLElement | null): void {
  if (!isCalm())
    light?.animate([{ translate: '-100%' }, { translate: '100%' }], { duration: 1500, iterations: Infinity })
}

const bars = ['h-26 w-84', 'mt-4 h-18 w-116', 'mt-22 h-24 w-210', 'mt-20 h-22 w-50']

interface Props {
  order: QVOtcOrderDetail
  remaining: number
}

/** The account is not known before the merchant takes the order: how long that may still last. */
export const WaitReceive = observer(({ order: { orderTime, timeOut = 0 }, remaining }: Props) => {
  const part = 1 - remaining / Math.max(1, timeOut - orderTime)
  return (
    <>
      <div aria-hidden="true" className="px-36 pt-20">
        {bars.map((bar) => (
          <span key={bar} className={`block overflow-hidden rounded-2 bg-[rgb(0_0_0/0.15)] ${bar}`}>
            <span
              ref={shimmer}
              className="block size-full bg-linear-to-r from-transparent via-[rgb(255_255_255/0.12)] to-transparent"
            />
          </span>
        ))}
      </div>
      <div className="absolute inset-x-0 top-65 flex flex-col items-center gap-6">
        <span role="timer" className="font-bold text-24">
          {OTCFormatter.timeLeft(remaining)}
        </span>
        <span className="h-2 w-103 overflow-hidden rounded-full bg-label">
          <span className="block h-full bg-main" style={{ width: `${100 * Math.min(1, Math.max(0, part))}%` }} />
        </span>
      </div>
    </>
  )
})
