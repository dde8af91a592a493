import {
  ArrowLeftRight,
  ArrowRightLeft,
  BanknoteArrowDown,
  BanknoteArrowUp,
  BellRing,
  ChartCandlestick,
  CirclePlus,
  Ellipsis,
  HandCoins,
  Info,
  MessagesSquare,
  Scale,
  Share2,
  TriangleAlert,
} from 'lucide-react'
import { EntrustShare } from './drawings'

/** The package's pictures by their names. */
export const images = {
  'icon_futures_option_kline.png': ChartCandlestick,
  'icon_info_status.png': Info,
  'icon_market_switch_alt.png': ArrowLeftRight,
  'icon_menu_alert.png': BellRing,
  'icon_menu_compare.png': Scale,
  'icon_menu_hotchat.png': MessagesSquare,
  'icon_option_more.png': Ellipsis,
  'icon_option_otc.png': HandCoins,
  'icon_share.png': Share2,
  'icon_trade_borrow.png': BanknoteArrowDown,
  'icon_trade_deposit.png': CirclePlus,
  'icon_trade_repay.png': BanknoteArrowUp,
  'icon_trade_transfer.png': ArrowRightLeft,
  'icon_warn.png': TriangleAlert,
  'image_entrust_share.png': EntrustShare,
}
