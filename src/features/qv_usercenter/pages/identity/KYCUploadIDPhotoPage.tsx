import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { wait } from 'platform/timer'
import { currentUserId } from 'qv_common/model/currentUser'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { changeUser } from 'qv_common/network/changeUser'
import { withLoading } from 'qv_common/network/withLoading'
import { takePhoto } from 'qv_common/utils/takePhoto'
import { uploadPictures } from 'qv_common/utils/uploadPictures'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonToast } from 'qv_common/widgets/CommonToast'
import { type ComponentType, useLayoutEffect, useState } from 'react'
import { openVerification } from '../../actions/verification'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { recordVerification } from '../../calls/recordVerification'
import { certificates } from '../../model/KYCAuthResult'
import type { IdentityForm } from './IdentityForm'

export class KYCUploadIDPhotoPageState extends PageState {
  private isAccepted = false

  constructor(readonly form: IdentityForm) {
    super()
    const sides = form.type === 0 ? 2 : 1
    if (form.photos.length !== sides) form.photos = Array(sides).fill(undefined)
  }

  override dispose(): void {
    // Unless the session has ended in the middle, photos are held no longer than they are seen.
    if (currentUserId() === this.form.userId) this.form.photos = []
  }

  async take(side: number): Promise<void> {
    const photo = await takePhoto()
    if (photo && this.mounted) this.form.photos = this.form.photos.with(side, photo)
  }

  /** Until the next page is there, a second tap sends nothing: the form waits for the end. */
  async submit(): Promise<void> {
    const isHere = stillHere()
    if (!this.isAccepted) {
      const photos = this.form.photos.filter((photo) => photo !== undefined)
      if (photos.length < this.form.photos.length) {
        if (this.form.type === 0) CommonToast.show(localized('upload_photoid'))
        return
      }
      this.isAccepted = await withLoading(true, () => this.#send(photos))
      if (!this.isAccepted) return
      // Time to read what the exchange says.
      await wait(2000)
    }
    if (this.mounted && isHere()) await openVerification({ isBackToRoot: true })
  }

  async #send(photos: File[]): Promise<boolean> {
    const { userId, country, name, number, type } = this.form
    const identity = {
      country: country.country,
      countryCode: country.countryCode,
      realName: name.text,
      cardType: String(type),
      doucumentNumber: number.text,
    }
    const uploaded = await uploadPictures(photos, { type: '2', page: this })
    if (!uploaded || currentUserId() !== userId) return false
    const [front, back] = uploaded
    const images = { videoUrl: '', msgInVideo: '', frontalImg: front?.filePath, backImg: back?.filePath ?? '' }
    const params = { ...identity, ...images, type: '2', oss: 'true' }
    const isAccepted = await changeUser('newkyc', 'kycRequest', params, { identityAuthStatus: '1' })
    if (isAccepted) recordVerification(identity.country)
    return isAccepted
  }
}

/** The photos of the user's document, which end the verification. */
export const KYCUploadIDPhotoPage = page(
  ({ form }: { form: IdentityForm }) => new KYCUploadIDPhotoPageState(form),
  (page) => {
    const { form } = page
    const isChinese = form.type === 0 && form.country.countryCode === '+86'
    return (
      <CommonPage title={localized(certificates[form.type])} className="gap-12" onSubmit={() => page.submit()}>
        {form.photos.map((photo, side) => (
          <Side
            key={side}
            photo={photo}
            title={localized(certificates[form.type])}
            label={localized(side ? 'upload_back' : 'upload_front')}
            placeholder={isChinese ? (side ? 'img_id_card_back.png' : 'img_id_card_front.png') : 'img_upload_card.png'}
            onTap={() => page.take(side)}
          />
        ))}
        <p className="mt-8 text-14 text-gray02">{localized('id_card_note')}</p>
        <SubmitButton>{localized('upload_auth_info')}</SubmitButton>
      </CommonPage>
    )
  },
)

/** The address under which a file can be shown. */
function useAddress(file: File | undefined): string {
  const [address, setAddress] = useState('')
  useLayoutEffect(() => {
    const made = file ? URL.createObjectURL(file) : ''
    setAddress(made)
    return () => URL.revokeObjectURL(made)
  }, [file])
  return address
}

interface SideProps {
  photo?: File
  title: string
  label: string
  placeholder: 'img_id_card_front.png' | 'img_id_card_back.png' | 'img_upload_card.png'
  onTap: () => void
}

const Side = observer(function Side({ photo, title, label, placeholder, onTap }: SideProps) {
  const address = useAddress(photo)
  const Placeholder: ComponentType<{ className: string; strokeWidth: number }> = images[placeholder]
  return (
    <button type="button" className="flex flex-col gap-8 text-left text-14 text-white02" onClick={onTap}>
      <span className="relative grid aspect-345/214 w-full place-items-center overflow-hidden rounded-4 bg-dark03 text-gray02">
        {address ? (
          <img src={address} alt="" className="absolute inset-0 size-full object-contain" />
        ) : (
          <Placeholder className="size-100" strokeWidth={1} />
        )}
      </span>
      <span>
        {title} <span className="text-red">{label}</span>
      </span>
    </button>
  )
})
