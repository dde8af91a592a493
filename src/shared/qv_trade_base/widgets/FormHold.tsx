import { observer } from 'mobx-react-lite'
import type { OrderTaps } from '../utils/OrderTaps'

/** Keeps taps from the order form, and from what decides about its order. It lies over what is placed before it. */
export const FormHold = observer(
  ({ taps }: { taps: OrderTaps }) => taps.isHeld && <div className="absolute inset-0 z-1" />,
)
