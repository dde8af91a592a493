import { observer } from 'mobx-react-lite'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { HtmlView } from 'qv_common/webview/HtmlView'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LinkWarning } from 'qv_common/widgets/LinkWarning'
import { localized } from '../../assets/localized'
import type { QVNoticeItem } from '../../model/QVNoticeItem'
import { getTitleFromType, iconOf, isChinese } from './kinds'
import { moreOf } from './moreOf'

/** A link in a notice leads nowhere but to another place in it. */
const stay = () => {}

interface Props {
  notice: QVNoticeItem
  /** It came by a link, which holds all of it. */
  isSent?: boolean
}

/** A notice as a whole. */
export const QVNoticeDetailPage = observer(({ notice, isSent }: Props) => {
  const { content, englishContent, createTime } = notice
  const title = getTitleFromType(notice)
  const Icon = iconOf(notice)
  const more = moreOf(notice)
  return (
    <CommonPage useLargeTitle={false}>
      {isSent && <LinkWarning />}
      <header className="flex items-center gap-12 border-dark04 border-b-[0.5px] pb-16">
        <div className="min-w-0 flex-1">
          <h1 className="font-medium text-20">{title}</h1>
          <time className="mt-4 block text-12 text-gray02">{QVDateUtils.formatTimestamp(createTime)}</time>
        </div>
        <Icon className="size-36 shrink-0 text-gray02" strokeWidth={1.25} />
      </header>
      <div className="mt-16 text-16 text-white02">
        <HtmlView html={(!isChinese() && englishContent) || content} title={title} onLink={stay} />
      </div>
      {more && (
        <button type="button" className="mt-6 min-h-44 self-start text-16 text-red pressed:opacity-60" onClick={more}>
          {localized('查看更多')}
        </button>
      )}
    </CommonPage>
  )
})
