import { observer } from 'mobx-react-lite'
import { type ReactNode, useState } from 'react'
import { NetworkTool } from '../network/NetworkTool'

interface Props {
  /** The picture's address, if there is one. */
  src?: string
  alt?: string
  className?: string
  /** Stands there without a picture and until it has come. */
  placeholder?: ReactNode
  /** Stands there when it can't be loaded; otherwise the placeholder does. */
  broken?: ReactNode
}

/** A picture from the network. */
export const CommonImage = observer(({ src, ...picture }: Props) =>
  // Another address begins anew.
  src ? <Picture key={src} src={src} {...picture} /> : picture.placeholder,
)

const Picture = observer(function Picture({ src, alt = '', className = '', placeholder, broken = placeholder }: Props) {
  const [state, setState] = useState<'loading' | 'shown' | 'failed'>('loading')
  if (state === 'failed') return broken
  return (
    <>
      {state === 'loading' && placeholder}
      <img
        src={src && NetworkTool.pictureUrl(src)}
        alt={alt}
        decoding="async"
        draggable={false}
        className={`${className} ${state === 'loading' && placeholder ? 'sr-only' : ''}`}
        onLoad={() => setState('shown')}
        onError={() => setState('failed')}
      />
    </>
  )
})
