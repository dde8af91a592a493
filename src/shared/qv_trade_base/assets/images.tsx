import {
  ArrowLeftRight,
  ChevronDown,
  ClipboardList,
  Info,
  type LucideIcon,
  Minus,
  Plus,
  ShieldAlert,
  ShieldCheck,
  ShieldX,
  Star,
} from 'lucide-react'
import { observer } from 'mobx-react-lite'
import { ShareBackground } from './ShareBackground'

/** A little order book: the sides shown are filled with their colours. */
const book = (upper: string, lower: string) =>
  observer(({ className }: { className?: string }) => (
    <svg viewBox="0 0 16 16" fill="currentColor" className={className} aria-hidden="true">
      <path d="M2 2h5v5.5H2z" className={upper} />
      <path d="M2 8.5h5V14H2z" className={lower} />
      <path d="M9 2h5v1.5H9zM9 5.5h5V7H9zM9 9h5v1.5H9zM9 12.5h5V14H9z" />
    </svg>
  ))

const coloured = (Icon: LucideIcon, colour: string) =>
  observer(({ className }: { className?: string }) => <Icon className={`${colour} ${className}`} />)

/** The package's pictures by their names, drawn in the text's colour. */
export const images = {
  'icon_arrow_down.png': ChevronDown,
  'icon_decrease.png': Minus,
  'icon_fav_disable.png': coloured(Star, 'text-gray01'),
  'icon_fav_enable.png': coloured(Star, 'fill-yellow text-yellow'),
  'icon_futures_record_list.png': ClipboardList,
  'icon_handicap_all.png': book('text-down', 'text-up'),
  'icon_handicap_buy.png': book('text-up', 'text-up'),
  'icon_handicap_sell.png': book('text-down', 'text-down'),
  'icon_increase.png': Plus,
  'icon_info.png': Info,
  'icon_market_switch.png': ArrowLeftRight,
  'share_trans_bg.png': ShareBackground,
  'icon_risk_high.png': coloured(ShieldX, 'text-red'),
  'icon_risk_low.png': coloured(ShieldCheck, 'text-green'),
  'icon_risk_medium.png': coloured(ShieldAlert, 'text-yellow'),
}
