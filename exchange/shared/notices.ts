import type { Call } from '../call'
import type { Announcement } from '../seed/news'

/** An announcement as clients read it. */
export const noticeOf = ({ world }: Call, { id, ago, title, content, link, about }: Announcement) => {
  const time = world.begin - ago
  return {
    id,
    title: title.zh,
    englishTitle: title.en,
    content: content.zh,
    englishContent: content.en,
    createTime: time,
    publishTime: time,
    updateTime: time,
    jumpUrl: link,
    relatedCurrency: about,
    delete: false,
    forwardCount: 0,
    modifier: 'QV',
    publisher: 'QV',
  }
}
