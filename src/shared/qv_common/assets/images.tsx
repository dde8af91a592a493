import {
  ArrowLeft,
  Check,
  ChevronDown,
  ChevronRight,
  ChevronUp,
  CircleAlert,
  CircleCheck,
  CircleX,
  Coins,
  Download,
  Ellipsis,
  Eye,
  EyeOff,
  FileSearch,
  ImagePlus,
  Info,
  Link,
  ListFilter,
  MessageCircleMore,
  Square,
  SquareCheckBig,
  Trash2,
  UserRound,
  WifiOff,
  X,
} from 'lucide-react'
import { observer } from 'mobx-react-lite'

/** An arrow up over one down, the chosen one strong. */
const sortArrows = (chosen?: 'up' | 'down') =>
  observer(({ className }: { className?: string }) => (
    <svg viewBox="0 0 8 12" fill="currentColor" className={className} aria-hidden="true">
      <path d="M4 0.5 7.5 5h-7z" className={chosen === 'up' ? 'text-main' : ''} />
      <path d="M4 11.5 0.5 7h7z" className={chosen === 'down' ? 'text-main' : ''} />
    </svg>
  ))

/** The package's pictures by their names, drawn in the text's colour. */
export const images = {
  'appbar_back.png': ArrowLeft,
  'asset_network.png': CircleCheck,
  'ic_share_download.png': Download,
  'ic_share_more.png': Ellipsis,
  'ic_share_qv_chat.png': MessageCircleMore,
  'ic_share_short_url.png': Link,
  'icon_arrow_bottom.png': ChevronDown,
  'icon_arrow_up.png': ChevronUp,
  'icon_big_del.png': X,
  'icon_clearbutton.png': CircleX,
  'icon_delete.png': Trash2,
  'icon_filter_icon.png': ListFilter,
  'icon_hint_prompt.png': CircleAlert,
  'icon_upload_documents.png': ImagePlus,
  'icon_info_solid.png': Info,
  'icon_market_sort_down.png': sortArrows('down'),
  'icon_market_sort_none.png': sortArrows(),
  'icon_market_sort_up.png': sortArrows('up'),
  'icon_item_selected.png': Check,
  'icon_no_login.png': UserRound,
  'icon_obscure.png': EyeOff,
  'icon_obscure_close.png': Eye,
  'icon_right_arrow_big.png': ChevronRight,
  'icon_selected.png': SquareCheckBig,
  'icon_status_data_empty.png': FileSearch,
  'icon_status_network_error.png': WifiOff,
  'icon_toast_failed.png': CircleX,
  'icon_toast_success.png': CircleCheck,
  'icon_unselected.png': Square,
  'qv_icon.png': Coins,
  'title_close.png': X,
}
