import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import type { NoticeItem } from '../../model/home'
import type { CommunityMessageNewsDetail } from '../../model/news'

/** In Chinese or in English; no other language has texts of its own. */
export const titleOf = ({ title, englishTitle }: NoticeItem, isChinese = Localized.language === 'zh'): string =>
  isChinese ? title : englishTitle

const colour = (name: string) => ThemeManager.colors(`qv_common.${name}`)

/** Whatever the texts bring along as their own styles, they stand in the client's colours and sizes. */
const frame = (title: string, time: number, body: string) => `<html lang="en">
<meta name="viewport" content="width=device-width, initial-scale=1.0"><style>
:root { color-scheme: ${ThemeManager.style} }
body { margin: 0; padding: 0 15px 24px; background: ${colour('dark01')}; color: ${colour('white01')}; font: 16px/1.6 Lato, system-ui, sans-serif; overflow-wrap: anywhere }
h1 { margin: 12px 0; font-size: 24px; line-height: 1.3 } h6 { margin: 0 0 16px; font-size: 14px; font-weight: 400; color: ${colour('gray01')} }
.content, .content p, .content span { text-align: left !important; font: 16px/1.6 Lato, system-ui, sans-serif !important; color: inherit !important; background: none !important }
.highlight { margin-bottom: 24px; padding: 12px; background: ${colour('dark03')}; border-left: 4px solid ${colour('main')}; border-radius: 8px }
a { color: ${colour('red')} !important } img { display: block; width: 100%; height: auto; margin: 0 auto 16px; border-radius: 8px }
table { width: 100%; border-collapse: collapse } th, td { padding: 8px; border: 1px solid ${colour('dark04')}; text-align: left }
</style><h1>${title}</h1><h6>${QVDateUtils.formatTimestamp(time)}</h6>${body}`

/** An announcement as a page; nothing for one without a date. */
export const noticeDocument = (notice: NoticeItem, isChinese: boolean): string | undefined =>
  notice.updateTime
    ? frame(
        titleOf(notice, isChinese),
        notice.updateTime,
        `<div class="content">${isChinese ? notice.content : notice.englishContent}</div>`,
      )
    : undefined

/** An article as a page. */
export const newsDocument = ({ title, contentSub, content, publishDate }: CommunityMessageNewsDetail): string =>
  frame(title, publishDate, `<div class="highlight">${contentSub}</div><div class="content">${content}</div>`)
