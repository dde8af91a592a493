import { ChevronRight, LayoutGrid, Megaphone, ScanLine, Search, Shapes, Share2, Volume2 } from 'lucide-react'

/** The package's pictures by their names. */
export const images = {
  'arrowright.png': ChevronRight,
  'home_announcement.png': Megaphone,
  'icon_announcement.png': Megaphone,
  'icon_default_launcher.png': Shapes,
  'icon_more_launcher.png': LayoutGrid,
  'icon_notice.png': Volume2,
  'icon_scan.png': ScanLine,
  'icon_search.png': Search,
  'title_share_grey.png': Share2,
}
