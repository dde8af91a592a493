import { useGesture } from '@use-gesture/react'
import { observer } from 'mobx-react-lite'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { CommonStatusView, LoadingView } from 'qv_common/widgets/CommonStatusView'
import { useRef } from 'react'

interface Props {
  url: string
  title: string
  close: () => void
}

const PictureView = observer(function PictureView({ url, title, close }: Props) {
  const picture = useRef<HTMLSpanElement>(null)
  const place = useRef({ scale: 1, x: 0, y: 0 })
  const move = (change: Partial<typeof place.current>) => {
    const { scale, x, y } = Object.assign(place.current, change)
    if (picture.current) picture.current.style.transform = `translate(${x}px, ${y}px) scale(${scale})`
  }
  const bind = useGesture(
    {
      onPinch: ({ offset: [scale] }) => move(scale === 1 ? { scale, x: 0, y: 0 } : { scale }),
      onDrag: ({ delta: [x, y], tap }) => {
        if (tap) close()
        else if (place.current.scale > 1) move({ x: place.current.x + x, y: place.current.y + y })
      },
    },
    { pinch: { scaleBounds: { min: 1, max: 5 } }, drag: { filterTaps: true } },
  )
  return (
    <button
      {...bind()}
      type="button"
      aria-label={title}
      className="grid h-dvh w-screen touch-none place-items-center overflow-hidden active:opacity-100"
      // A tap is a drag that has gone nowhere; this is for the keyboard.
      onKeyDown={({ key }) => key === 'Enter' && close()}
    >
      <span ref={picture}>
        <CommonImage
          src={url}
          alt={title}
          className="h-dvh w-screen object-contain"
          placeholder={<LoadingView />}
          broken={<CommonStatusView status="noData" />}
        />
      </span>
    </button>
  )
})

/** A picture as large as the screen. Two fingers make it larger, a tap closes it. */
export const showPicture = (url: string, title: string) =>
  showQVEDialog<void>('OTCPicture', (close) => <PictureView url={url} title={title} close={close} />, {
    // Codes can be scanned from a white ground alone.
    barrierColor: '#fff',
  })
