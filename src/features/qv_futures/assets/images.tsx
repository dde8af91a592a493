import {
  ArrowRightLeft,
  ChartCandlestick,
  ChartPie,
  ChevronDown,
  CircleCheck,
  CirclePlus,
  Ellipsis,
  Headset,
  History,
  Info,
  Minus,
  Percent,
  Plus,
  Share2,
  Square,
  SquareCheck,
} from 'lucide-react'
import { observer } from 'mobx-react-lite'

/** Bars of which so many are lit: how soon a position would be made smaller by force. */
const bars = (lit: number) =>
  observer(({ className }: { className?: string }) => (
    <svg viewBox="0 0 24 24" className={className} aria-hidden="true">
      {[0, 1, 2, 3].map((at) => (
        <rect
          key={at}
          x={3 + at * 5}
          y={14 - at * 3}
          width="3"
          height={6 + at * 3}
          rx="1"
          className={at < lit ? 'fill-yellow' : 'fill-dark05'}
        />
      ))}
    </svg>
  ))

/** The package's pictures by their names. */
export const images = {
  'ico_futures_bigdata.png': ChartPie,
  'ico_futures_parley.png': Headset,
  'ico_futures_rate.png': Percent,
  'ico_futures_switch_yellow.png': ArrowRightLeft,
  'icon_arrow_down.png': ChevronDown,
  'icon_auto_lighten0.png': bars(0),
  'icon_auto_lighten1.png': bars(1),
  'icon_auto_lighten2.png': bars(2),
  'icon_auto_lighten3.png': bars(3),
  'icon_auto_lighten4.png': bars(4),
  'icon_decrease.png': Minus,
  'icon_futures_history.png': History,
  'icon_futures_option_kline.png': ChartCandlestick,
  'icon_futures_option_more.png': Ellipsis,
  'icon_increase.png': Plus,
  'icon_info_status.png': Info,
  'icon_position_share.png': Share2,
  'icon_round_add.png': CirclePlus,
  'icon_select.png': SquareCheck,
  'icon_un_select.png': Square,
  'signup_policy.png': CircleCheck,
}
