import { Flame, Megaphone, Share2 } from 'lucide-react'

/** The pictures of the news by their names. */
export const images = {
  'home_announcement.png': Megaphone,
  'home_hot14.png': Flame,
  'title_share_grey.png': Share2,
}
