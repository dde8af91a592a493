import { observer } from 'mobx-react-lite'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import type { ReactNode } from 'react'
import { type Worth, written } from '../model/Worth'
import { seeMoney } from '../stores/choices'

/** What only the user shall see: stars while amounts are hidden. */
export const Private = observer(({ children }: { children: ReactNode }) => (seeMoney().current ? children : '******'))

/** A value in the user's own money, of the rounded figure beside it, so that the two agree. */
export const FiatEstimate = observer(({ worth }: { worth?: Worth }) => (
  <Private>≈ {fiatPrice({ lastRmb: written(worth, 'DQ'), lastDollar: written(worth, 'USDT') })}</Private>
))
