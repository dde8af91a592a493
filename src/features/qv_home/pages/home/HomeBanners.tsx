import { observer } from 'mobx-react-lite'
import { CardSwiper } from 'qv_common/widgets/CardSwiper'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { ThemeManager } from 'qv_theme/ThemeManager'
import place from '../../assets/banner_place.svg?inline'
import { localized } from '../../assets/localized'
import type { BannerItem } from '../../model/home'
import { openBanner } from './openBanner'

/** The exchange's news as pictures. A quiet one of the client's own keeps their place, and is there at the first paint. */
export const HomeBanners = observer(({ banners }: { banners?: readonly BannerItem[] }) => {
  if (!banners)
    return (
      <div className="h-166 px-15">
        <img src={place} alt="" className="h-152 w-full rounded-10 bg-dark03 object-cover" />
      </div>
    )
  if (!banners.length) return
  return (
    <CardSwiper key={banners.map(({ srcUrl }) => srcUrl).join()} className="h-166">
      {banners.map((banner, index) => (
        <div key={banner.srcUrl} className="h-full px-15">
          <button
            type="button"
            aria-label={banner.title || `${localized('活动')} ${index + 1}`}
            className="size-full overflow-hidden rounded-10 pressed:opacity-80"
            onClick={() => void openBanner(banner)}
          >
            <CommonImage
              src={(ThemeManager.style === 'light' && banner.whiteModeSrcUrl) || banner.srcUrl}
              className="size-full object-cover"
            />
          </button>
        </div>
      ))}
    </CardSwiper>
  )
})
