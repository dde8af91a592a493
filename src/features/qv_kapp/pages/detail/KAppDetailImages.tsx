import { observer } from 'mobx-react-lite'
import { CommonImage } from 'qv_common/widgets/CommonImage'

/** Screenshots side by side; the ones beside that in the middle are smaller. */
export const KAppDetailImages = observer(({ images }: { images: readonly string[] }) => (
  <div className="-mx-16 mt-14 flex h-164 snap-x snap-mandatory overflow-x-auto px-[10%] [scrollbar-width:none]">
    {images.map((url, index) => (
      <div
        key={index}
        className="h-full w-full shrink-0 snap-center"
        style={{ animation: 'aside linear both', animationTimeline: 'view(inline)' }}
      >
        <CommonImage
          src={url}
          className="size-full rounded-10 object-cover"
          placeholder={<i className="block size-full rounded-10 bg-dark03" />}
        />
      </div>
    ))}
  </div>
))
