import {
  ArrowRightLeft,
  ChartCandlestick,
  ChartPie,
  ChevronDown,
  CirclePlus,
  Ellipsis,
  History,
  Minus,
  Percent,
  Plus,
  Share2,
  Square,
  SquareCheck,
} from 'lucide-react'

/** The package's pictures by their names. */
export const images = {
  'icon_arrow_down.png': ChevronDown,
  'icon_decrease.png': Minus,
  'icon_futures_history.png': History,
  'icon_futures_option_kline.png': ChartCandlestick,
  'icon_futures_option_more.png': Ellipsis,
  'icon_increase.png': Plus,
  'icon_position_share.png': Share2,
  'icon_round_add.png': CirclePlus,
  'icon_select.png': SquareCheck,
  'icon_un_select.png': Square,
  'ico_futures_bigdata.png': ChartPie,
  'ico_futures_rate.png': Percent,
  'ico_futures_switch_yellow.png': ArrowRightLeft,
}
