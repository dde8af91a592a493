import { Coins, Ellipsis, Share2 } from 'lucide-react'

/** The package's pictures by their names. */
export const images = {
  'icon_kapp_menu.png': Ellipsis,
  'icon_logo_qv.png': Coins,
  'icon_title_share.png': Share2,
}
