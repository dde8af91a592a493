import { observer } from 'mobx-react-lite'
import { useEffect, useState } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { ImagePickerHandler } from '../dialog/ImagePickerHandler'

const Add = images['icon_upload_documents.png']
const Remove = images['icon_clearbutton.png']

interface Props {
  title: string
  pictures: readonly File[]
  max: number
  /** Each has a cross that takes it away. */
  mayRemove?: boolean
  onChange: (pictures: readonly File[]) => void
}

/** Pictures that will be sent. A tap on one chooses another in its place. */
export const PictureGrid = observer(({ title, pictures, max, mayRemove, onChange }: Props) => {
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
          <div key={index} className="relative">
            <button
              type="button"
              aria-label={`${title} ${index + 1}`}
              className="block aspect-square w-full overflow-hidden rounded-4 bg-dark03"
              onClick={() => choose(index)}
            >
              <LocalPicture file={picture} />
            </button>
            {mayRemove && (
              <button
                type="button"
                aria-label={`${commonLocalized('clear')} ${index + 1}`}
                className="absolute -top-10 -right-10 grid size-40 place-items-center text-white01"
                onClick={() => onChange(pictures.toSpliced(index, 1))}
              >
                <Remove className="size-20 rounded-full bg-dark02" />
              </button>
            )}
          </div>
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
