import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { ImagePickerHandler } from '../dialog/ImagePickerHandler'

const Add = images['icon_upload_documents.png']

interface Props {
  title: string
  pictures: readonly File[]
  max: number
  onChange: (pictures: readonly File[]) => void
}

/** Pictures that will be sent. A tap on one chooses another in its place. */
export const PictureGrid = observer(({ title, pictures, max, onChange }: Props) => {
  const choose = async (index: number) => {
    const { smaller } = (await ImagePickerHandler.showDialog()) ?? {}
    if (smaller) onChange([...pictures.slice(0, index), smaller, ...pictures.slice(index + 1)])
  }
  return (
    <fieldset>
      <legend className="flex min-h-40 items-center font-medium text-14 text-gray02">
        {title} {pictures.length}/{max}
      </legend>
      <div className="grid grid-cols-3 gap-10">
        {pictures.map((picture, index) => (
          <button
            key={index}
            type="button"
            aria-label={`${title} ${index + 1}`}
            className="aspect-square overflow-hidden rounded-4 bg-dark03"
            onClick={() => choose(index)}
          >
            <LocalPicture file={picture} />
          </button>
        ))}
        {pictures.length < max && (
          <button
            type="button"
            aria-label={commonLocalized('add_picture')}
            className="grid aspect-square place-items-center rounded-4 bg-dark03 text-gray02"
            onClick={() => choose(pictures.length)}
          >
            <Add className="size-28" strokeWidth={1.5} />
          </button>
        )}
      </div>
    </fieldset>
  )
})

/** A file of the device, shown as long as it is on screen. */
const LocalPicture = observer(function LocalPicture({ file }: { file: File }) {
  const [url, setUrl] = useState('')
  useEffect(() => {
    const address = URL.createObjectURL(file)
    setUrl(address)
    return () => URL.revokeObjectURL(address)
  }, [file])
  return url && <img src={url} alt="" className="size-full object-cover" />
})
