import { channel } from 'platform/channels'
import { PageState, page } from 'platform/PageState'
import { readQrCode } from 'platform/qrCode'
import { every } from 'platform/timer'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { QVNavigator } from '../navigator/QVNavigator'
import { ImagePickerUtils, readable } from '../utils/ImagePickerUtils'
import { StatusButton } from './CommonStatusView'
import { CommonToast } from './CommonToast'

interface Props {
  close: (text?: string) => void
}

class CommonScanPageState extends PageState {
  camera?: MediaStream
  noCamera = false

  constructor(private readonly close: Props['close']) {
    super()
  }

  override initState(): void {
    this.whileVisible(
      () => [],
      () => {
        const camera = this.openCamera()
        return async () => {
          for (const track of (await camera)?.getTracks() ?? []) track.stop()
          this.camera = undefined
        }
      },
    )
  }

  private async openCamera(): Promise<MediaStream | undefined> {
    try {
      this.camera = await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
      this.noCamera = false
    } catch {
      this.noCamera = true
    }
    return this.camera
  }

  /** Shows the camera in the view's video and reads it until a code is found. */
  readonly scan = (video: HTMLVideoElement | null) => {
    if (!video || !this.camera) return
    video.srcObject = this.camera
    return every(150, async () => {
      const text = video.videoWidth ? await readQrCode(video) : undefined
      if (text !== undefined) this.close(text)
    })
  }

  async scanAlbum(): Promise<void> {
    await readable(async () => {
      const picture = await ImagePickerUtils.getImageFromGallery()
      if (!picture) return
      const text = await readQrCode(picture)
      if (text === undefined) CommonToast.show(commonLocalized('无效的二维码'))
      else this.close(text)
    })
  }
}

const Back = images['appbar_back.png']
const corner = 'absolute size-24 border-red'

/** The camera with a frame to hold a QR code in. */
export const CommonScanPage = page(
  ({ close }: Props) => new CommonScanPageState(close),
  (state) => (
    <main className="relative grid h-full place-items-center overflow-hidden bg-[#000] text-label">
      <h1 className="sr-only">{commonLocalized('扫一扫')}</h1>
      {state.camera && (
        <video ref={state.scan} autoPlay playsInline muted className="absolute inset-0 size-full object-cover" />
      )}
      <div className="relative grid size-262 place-items-center p-24 text-center text-14 shadow-[0_0_0_100vmax_rgb(0_0_0/0.5)]">
        <i className={`${corner} start-0 top-0 border-s-3 border-t-3`} />
        <i className={`${corner} end-0 top-0 border-e-3 border-t-3`} />
        <i className={`${corner} start-0 bottom-0 border-s-3 border-b-3`} />
        <i className={`${corner} end-0 bottom-0 border-e-3 border-b-3`} />
        {state.noCamera && (
          <div className="flex flex-col items-center">
            {commonLocalized('scan_no_camera')}
            <StatusButton onPressed={() => channel('qv_device').tell('openAppSettings')}>
              {commonLocalized('去设置')}
            </StatusButton>
          </div>
        )}
      </div>
      <header className="absolute inset-x-12 top-[env(safe-area-inset-top)] flex h-44 items-center justify-between font-bold text-17">
        <button type="button" className="flex h-full items-center gap-5" onClick={() => QVNavigator.pop()}>
          <Back className="size-24" />
          {commonLocalized('扫一扫')}
        </button>
        <button type="button" className="h-full px-8" onClick={() => state.scanAlbum()}>
          {commonLocalized('相册')}
        </button>
      </header>
    </main>
  ),
)
