import { ArrowUpToLine, Flame, GripVertical, SquarePen, Star } from 'lucide-react'

/** The package's pictures by their names. */
export const images = {
  'icon_hot.png': Flame,
  'icon_market_edit_optional.png': SquarePen,
  'icon_market_optional.png': Star,
  'icon_optional_edit_move.png': GripVertical,
  'icon_optional_edit_top.png': ArrowUpToLine,
}
