import { observer } from 'mobx-react-lite'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { localized } from '../assets/localized'

interface Props {
  name: string
  url?: string
  /** Its size, such as `size-24`. */
  className?: string
}

/** A person's picture, or the first letter of the name. */
export const OTCAvatar = observer(({ name, url, className = 'size-24 text-12' }: Props) => {
  const look = `shrink-0 rounded-full ${className}`
  const letter = (
    <span aria-hidden="true" className={`grid place-items-center bg-main font-medium text-label ${look}`}>
      {[...name][0]?.toUpperCase()}
    </span>
  )
  return <CommonImage src={url} className={`object-cover ${look}`} placeholder={letter} />
})

/** Marks a certified merchant. */
export const VerifiedBadge = observer(() => (
  <span className="shrink-0 rounded-2 bg-(--qv_common-redFill) px-4 text-10 text-label">
    {localized('new.verified')}
  </span>
))
