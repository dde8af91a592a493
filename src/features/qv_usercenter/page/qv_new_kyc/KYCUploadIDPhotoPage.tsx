import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { settings } from 'platform/settings'
import { AppsflyerSdk } from 'qv_appsflyer/AppsflyerSdk'
import { General, type QVNetworkError } from 'qv_common/network/General'
import { withLoading } from 'qv_common/network/withLoading'
import { takePhoto } from 'qv_common/utils/takePhoto'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { CommonForm, SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'
import { certificates, type KYCAuthResult } from '../../model/KYCAuthResult'
import { openVerification } from '../../utils/verification'

type Identity = Pick<KYCAuthResult, 'country' | 'countryCode' | 'realName' | 'cardId' | 'cardType'>

interface Shown {
  file: File
  url: string
}

export class KYCUploadIDPhotoPageState extends PageState {
  photos: readonly (Shown | undefined)[]

  constructor(private readonly identity: Identity) {
    super()
    // An identity card has two sides.
    this.photos = identity.cardType === '0' ? [undefined, undefined] : [undefined]
  }

  override dispose(): void {
    for (const photo of this.photos) if (photo) URL.revokeObjectURL(photo.url)
  }

  async take(side: number): Promise<void> {
    const file = await takePhoto()
    if (!file || !this.mounted) return
    const old = this.photos[side]
    if (old) URL.revokeObjectURL(old.url)
    this.photos = this.photos.with(side, { file, url: URL.createObjectURL(file) })
  }

  /** Until the next page is there, a second tap sends nothing: the form waits for the end. */
  async submit(): Promise<void> {
    const files = this.photos.flatMap((photo) => photo?.file ?? [])
    if (files.length < this.photos.length) return CommonToast.show(localized('upload_photoid'))
    if (!(await withLoading(true, () => this.#send(files)))) return
    // Time to read what the exchange says.
    await new Promise((resolve) => setTimeout(resolve, 2000))
    if (this.mounted) void openVerification({ isBackToRoot: true })
  }

  async #send(files: File[]): Promise<boolean> {
    const uploaded = await uploadPictures(files, { type: '2' })
    if (!uploaded) return false
    const { cardId, ...identity } = this.identity
    const [front, back] = uploaded
    const params = {
      ...{ ...identity, doucumentNumber: cardId, type: '2', oss: 'true', videoUrl: '', msgInVideo: '' },
      ...{ frontalImg: front?.filePath, backImg: back?.filePath ?? '' },
    }
    try {
      const { message } = await General.doRequest('newkyc', 'kycRequest', params, () => true)
      CommonToast.show(message)
      const af_description = `country=${identity.country}`
      void new AppsflyerSdk({ afDevKey: settings.attributionKey }).logEvent('af_achievement_unlocked', {
        af_description,
      })
      return true
    } catch (error) {
      CommonToast.show((error as QVNetworkError).message)
      return false
    }
  }
}

/** The photos of the user's document, which end the verification. */
export const KYCUploadIDPhotoPage = page(
  ({ identity }: { identity: Identity }) => new KYCUploadIDPhotoPageState(identity),
  (page, { identity }) => {
    const document = localized(certificates[Number(identity.cardType) as keyof typeof certificates])
    return (
      <main className="flex h-full flex-col bg-dark02">
        <CommonAppBar title={document} />
        <CommonForm className="gap-12" onSubmit={() => page.submit()}>
          {page.photos.map((photo, side) => (
            <Side
              key={side}
              photo={photo}
              label={`${document} · ${localized(side ? 'upload_back' : 'upload_front')}`}
              onTap={() => page.take(side)}
            />
          ))}
          <p className="mt-8 text-14 text-gray02">{localized('id_card_note')}</p>
          <SubmitButton>{localized('upload_auth_info')}</SubmitButton>
        </CommonForm>
      </main>
    )
  },
)

const Placeholder = images['img_id_card.png']

const Side = observer(({ photo, label, onTap }: { photo?: Shown; label: string; onTap: () => void }) => (
  <button type="button" className="flex flex-col gap-8 text-left text-14 text-white02" onClick={onTap}>
    <span className="grid h-190 w-full place-items-center overflow-hidden rounded-8 bg-dark03 text-gray02">
      {photo ? (
        <img src={photo.url} alt="" className="size-full object-contain" />
      ) : (
        <Placeholder className="size-64" strokeWidth={1} />
      )}
    </span>
    {label}
  </button>
))
