import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'

/** A change in percent on the colour of its direction. */
export const RiseRateBadge = observer(({ rate }: { rate: string }) => {
  const cut = StringUtil.withDecimal(rate, 2)
  const colour = StringUtil.isZero(cut)
    ? 'bg-dark05 text-white01'
    : `text-label ${StringUtil.isRise(cut) ? 'bg-up' : 'bg-down'}`
  return (
    <span className={`grid h-36 min-w-80 shrink-0 place-items-center rounded-4 px-4 font-medium text-14 ${colour}`}>
      {StringUtil.formatRiseRate(cut)}
    </span>
  )
})

/** A change in percent in the colour of its direction. One of 0 counts as a rise. */
export const RiseRate = observer(({ rate }: { rate: string }) => {
  const cut = StringUtil.withDecimal(rate, 2)
  const isRise = StringUtil.isRise(cut)
  const colour = isRise === undefined ? 'text-white02' : isRise ? 'text-up' : 'text-down'
  return <span className={colour}>{StringUtil.formatRiseRate(cut)}</span>
})
