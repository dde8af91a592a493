import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { localized } from '../../assets/localized'

/** Days, hours, minutes and seconds; from 100 days on each reads 99. */
export function countDownUnits(seconds: number): [days: number, hours: number, minutes: number, seconds: number] {
  if (seconds >= 100 * 86_400) return [99, 99, 99, 99]
  const whole = Math.floor
  return [whole(seconds / 86_400), whole(seconds / 3600) % 24, whole(seconds / 60) % 60, seconds % 60]
}

interface Props {
  currency: string
  exchange: string
  /** In milliseconds, 0 when there is none. */
  openTime: number
}

/** Lies over the order book and the order form of a market until it opens. */
export const QVCountDownView = observer(function QVCountDownView({ currency, exchange, openTime }: Props) {
  const [now, setNow] = useState(Date.now)
  const remaining = openTime - now
  // Wakes when the next second is over. A phone that slept meanwhile goes by the clock.
  useEffect(() => {
    if (remaining <= 0) return
    const timer = setTimeout(() => setNow(Date.now()), remaining % 1000 || 1000)
    return () => clearTimeout(timer)
  }, [remaining])
  if (remaining <= 0) return
  const [days, hours, minutes, seconds] = countDownUnits(Math.floor(remaining / 1000))
  return (
    <div
      role="timer"
      className="absolute inset-0 z-2 flex flex-col items-center justify-center gap-20 bg-dark02 px-16 text-center text-14 text-dark06"
    >
      <p>{localized('${market}距离开盘还有', { '${market}': `${currency}/${exchange}` })}</p>
      <div className="flex gap-10">
        <Unit unit={localized('天')} number={days} />
        <Unit unit={localized('时')} number={hours} />
        <Unit unit={localized('分')} number={minutes} />
        <Unit unit={localized('秒')} number={seconds} isBright />
      </div>
    </div>
  )
})

interface UnitProps {
  unit: string
  number: number
  /** Its card stands out. */
  isBright?: boolean
}

const Unit = observer(({ unit, number, isBright = false }: UnitProps) => (
  <div className="w-50">
    <div
      className={`mb-8 grid h-64 place-items-center rounded-6 font-medium text-32 ${isBright ? 'bg-white02 text-dark02' : 'bg-dark04 text-white02'}`}
    >
      {number}
    </div>
    {unit}
  </div>
))
