import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { record, textOrEmpty } from 'platform/read'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { images } from 'qv_common/assets/images'
import { General } from 'qv_common/network/General'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { LogoQrCode } from 'qv_common/widgets/QrCode'

const Logo = images['qv_icon.png']

class PosterBannerState extends PageState {
  qrBgImgUrl = ''
  readonly downloadUrl = defaultQVCacheManager.getData('appDownloadUrl', '')

  override initState(): void {
    void this.getQrBgImgUrl()
  }

  private async getQrBgImgUrl(): Promise<void> {
    const reply = await General.ask('vip', 'getPoster', { type: '1' }, record({ srcUrl: textOrEmpty }))
    if (reply) this.qrBgImgUrl = reply.srcUrl
  }
}

/** The foot of every poster: the exchange's picture of the day, and as a QR code the way to the client, or another one. */
export const PosterBanner = page(
  (_: { className: string; link?: string }) => new PosterBannerState(),
  (page, { className, link = page.downloadUrl }) => (
    <footer className={`bg-label ${className}`}>
      <CommonImage src={page.qrBgImgUrl} className="size-full" placeholder={<Plain />} />
      <div className="absolute right-22 bottom-22">
        <LogoQrCode text={link} className="size-56">
          <Logo className="size-12" />
        </LogoQrCode>
      </div>
    </footer>
  ),
)

/** In place of a picture that is not there. */
const Plain = observer(() => (
  <span className="flex size-full items-center gap-8 bg-label pl-22 font-bold text-20 text-main">
    <Logo className="size-24" />
    QV
  </span>
))
