import { ArrowLeftRight, ChartCandlestick, House, MessageCircle, Wallet } from 'lucide-react'

/** The pictures of the tabs. They move when their tab is chosen. */
export const images = {
  'home_tab_selected_anim.json': House,
  'trans_tab_selected_anim.json': ArrowLeftRight,
  'future_tab_selected_anim.json': ChartCandlestick,
  'finance_tab_selected_anim.json': Wallet,
  'small_community_tab_selected_anim.json': MessageCircle,
}
