import { observer } from 'mobx-react-lite'
import { CommonImage } from 'qv_common/widgets/CommonImage'
import { images } from '../assets/images'
import type { MedalModel } from '../model/MedalModel'

interface Props {
  /** The picture's address, if there is one. */
  avatar: string
  /** Another number loads the picture anew. Without one it comes from its own address. */
  version?: number
  /** Stands there without a picture. */
  icon: keyof typeof images
  /** Its frame lies over the picture. */
  medal?: MedalModel
  /** Its size. */
  className?: string
}

/** The picture of a person or a group. */
export const ChatAvatar = observer(({ avatar, version, icon, medal, className = 'size-48' }: Props) => {
  const Icon = images[icon]
  const isPlain = !avatar || version === undefined
  const src = isPlain ? avatar : `${avatar}${avatar.includes('?') ? '&' : '?'}v=${version}`
  const empty = (
    <span className={`grid place-items-center rounded-8 bg-dark04 text-gray02 ${className}`}>
      <Icon className="size-1/2" strokeWidth={1.5} />
    </span>
  )
  return (
    <span className={`relative block shrink-0 ${className}`}>
      <CommonImage src={src} className={`rounded-8 object-cover ${className}`} placeholder={empty} />
      {medal?.avatarBoxUrl && <CommonImage src={medal.avatarBoxUrl} className="absolute inset-0 size-full" />}
    </span>
  )
})
