import { ChevronRight, LayoutGrid, Megaphone, ScanLine, Search, Shapes, Volume2 } from 'lucide-react'

/** The package's pictures by their names. */
export const images = {
  'arrowright.png': ChevronRight,
  'icon_announcement.png': Megaphone,
  'icon_default_launcher.png': Shapes,
  'icon_more_launcher.png': LayoutGrid,
  'icon_notice.png': Volume2,
  'icon_scan.png': ScanLine,
  'icon_search.png': Search,
}
