import {
  ArrowLeftRight,
  Bell,
  ChartCandlestick,
  Coins,
  Ellipsis,
  Gift,
  HandCoins,
  IdCard,
  Scale,
  ShieldCheck,
} from 'lucide-react'

/** The package's pictures by their names. */
export const images = {
  'icon_notice_agent.png': Gift,
  'icon_notice_auth.png': IdCard,
  'icon_notice_edit.png': Ellipsis,
  'icon_notice_finance.png': HandCoins,
  'icon_notice_margin_assistant.png': Scale,
  'icon_notice_otc.png': ArrowLeftRight,
  'icon_notice_safe.png': ShieldCheck,
  'icon_notice_system.png': Bell,
  'icon_notice_ticker.png': Coins,
  'icon_notice_trade_assistant.png': ChartCandlestick,
}
