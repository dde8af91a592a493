import { observer } from 'mobx-react-lite'
import { QVAnimationCategory } from 'qv_animation/common/QVAnimationCategory'
import type { ReactNode } from 'react'

interface Props {
  /** From 0 at the top: each part of a form comes a little later than the one above it. */
  place: number
  className?: string
  children: ReactNode
}

/** A part of a form that moves up into its place while the page opens. */
export const Enter = observer(({ place, ...part }: Props) => (
  <QVAnimationCategory
    type="SLIDE"
    config={{
      duration: 400 + 100 * place,
      offset: 0.5,
      curve: 'cubic-bezier(0.23, 1, 0.32, 1)',
      directionValue: 'DOWN_UP',
    }}
    {...part}
  />
))
