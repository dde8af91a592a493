import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { Localized } from 'qv_localizable/Localized'
import { ThemeManager } from 'qv_theme/ThemeManager'
import type { NoticeItem } from '../../model/home'

/** In Chinese or in English; no other language has texts of its own. */
export const titleOf = ({ title, englishTitle }: NoticeItem): string =>
  Localized.language === 'zh' ? title : englishTitle

/** An announcement as a page; nothing for one without a date. */
export function noticeDocument(notice: NoticeItem): string | undefined {
  if (!notice.updateTime) return
  const colour = (name: string) => ThemeManager.colors(`qv_common.${name}`)
  const body = Localized.language === 'zh' ? notice.content : notice.englishContent
  return `<html lang="en"><meta name="viewport" content="width=device-width, initial-scale=1.0"><style>
:root { color-scheme: ${ThemeManager.style} }
body { margin: 0; padding: 0 15px 24px; background: ${colour('dark01')}; color: ${colour('white01')}; font: 16px/1.6 Lato, sans-serif }
h1 { font-size: 24px; line-height: 1.3 } h6 { margin: 0 0 16px; font-size: 14px; font-weight: 400; color: ${colour('gray01')} }
.notice_content, .notice_content p { text-align: left !important; font-size: 16px !important; color: inherit !important }
a { color: ${colour('red')} !important } img { width: 100%; margin-bottom: 16px }
</style><h1>${titleOf(notice)}</h1><h6>${QVDateUtils.formatTimestamp(notice.updateTime)}</h6><div class="notice_content">${body}</div>`
}
