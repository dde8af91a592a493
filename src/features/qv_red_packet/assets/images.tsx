import { ChevronDown, ChevronRight, Crown, Dices, Info, UserRound } from 'lucide-react'

/** The package's pictures by their names, drawn in the text's colour. */
export const images = {
  'icon_best_lucky.png': Crown,
  /** Marks what is shared by chance. */
  'icon_ping.png': Dices,
  'icon_the_arrow.png': ChevronDown,
  'icon_user_head_local.png': UserRound,
  'icon_warn_hint.png': Info,
  'red_packet_arrow.png': ChevronRight,
}
