import { observer } from 'mobx-react-lite'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { images as common } from 'qv_common/assets/images'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { LogoQrCode } from 'qv_common/widgets/QrCode'
import { images as trade } from 'qv_trade_base/assets/images'
import { localized } from './assets/localized'

const Background = trade['share_trans_bg.png']
const Logo = common['qv_icon.png']

interface Props {
  title: string
  time: number
  text?: string
}

/** A piece of news as a picture to share. */
const ShareNewsView = observer(({ title, time, text }: Props) => (
  <article className="relative mx-auto flex min-h-448 w-300 flex-col overflow-hidden rounded-8 px-20 pt-48 pb-24 text-label">
    <Background className="absolute inset-0 size-full" />
    <div className="relative grow">
      <h2 className="text-pretty font-bold text-20 leading-[1.4]">{title || '--'}</h2>
      {time > 0 && <time className="mt-10 block text-12 opacity-80">{QVDateUtils.formatTimestamp(time)}</time>}
      <p className="mt-10 whitespace-pre-line text-14 leading-[1.6]">{text}</p>
    </div>
    <LogoQrCode
      text={defaultQVCacheManager.getData('appDownloadUrl', '')}
      className="mx-auto mt-34 size-100 overflow-hidden rounded-2"
    >
      <Logo className="size-18" />
    </LogoQrCode>
    <p className="relative mt-12 text-center text-14">{localized('长按识别下载')}</p>
  </article>
))

export const shareNews = (news: Props): void => CommonShareDialog.show(<ShareNewsView {...news} />)
