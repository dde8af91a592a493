import { observer } from 'mobx-react-lite'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { QrCode } from 'qv_common/widgets/QrCode'
import { localized } from '../../common/localized'

interface Props {
  title: string
  time: number
  text?: string
}

/** A piece of news as a picture to share. */
const ShareNewsView = observer(({ title, time, text }: Props) => (
  <div className="flex min-h-500 flex-col bg-linear-to-br from-[#3b1c6b] to-[#e5304c] p-20 text-label">
    <h2 className="mt-40 font-bold text-20">{title || '--'}</h2>
    {time > 0 && <time className="mt-10 text-12">{QVDateUtils.formatTimestamp(time)}</time>}
    <p className="mt-8 grow whitespace-pre-line text-14">{text}</p>
    <QrCode text={defaultQVCacheManager.getData('appDownloadUrl', '')} className="mx-auto mt-34 size-100 rounded-2" />
    <p className="mt-16 text-center text-16">{localized('长按识别下载')}</p>
  </div>
))

export const shareNews = (news: Props): void => CommonShareDialog.show(<ShareNewsView {...news} />)
