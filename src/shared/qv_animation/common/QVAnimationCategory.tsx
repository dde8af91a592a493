import { observer } from 'mobx-react-lite'
import { isCalm } from 'platform/Route'
import { type ReactNode, useLayoutEffect, useRef } from 'react'

type AnimationType = 'SLIDE' | 'FADE' | 'ROTATION'
/** Where a view moves while it enters. */
export type SlideTransitionDir = 'UP_DOWN' | 'DOWN_UP' | 'LEFT_RIGHT' | 'RIGHT_LEFT'

interface QVAnimConfig {
  /** Milliseconds of one run. */
  duration: number
  /** A CSS easing. The fade is always even. */
  curve?: string
  /** `forward` plays at once, any other waits at the start. Each change plays the way back, or the way in again. */
  status?: 'forward' | 'reverse' | 'dismissed'
  /** How far a slide goes, in sizes of the view. Another one counts at once, with its direction. */
  offset?: number
  directionValue?: SlideTransitionDir
}

const ways: Record<SlideTransitionDir, [axis: 'X' | 'Y', sign: 1 | -1]> = {
  UP_DOWN: ['Y', -1],
  DOWN_UP: ['Y', 1],
  LEFT_RIGHT: ['X', -1],
  RIGHT_LEFT: ['X', 1],
}

function frames(type: AnimationType, { offset = 5, directionValue = 'UP_DOWN' }: QVAnimConfig): Keyframe[] {
  if (type === 'FADE') return [{ opacity: 0 }, { opacity: 1 }]
  if (type === 'ROTATION') return [{ rotate: '0deg' }, { rotate: '180deg' }]
  const [axis, sign] = ways[directionValue]
  return [{ transform: `translate${axis}(${sign * offset * 100}%)` }, { transform: 'none' }]
}

interface Props {
  type: AnimationType
  config: QVAnimConfig
  className?: string
  children: ReactNode
}

/** Lets a view come in, and leave when the status of its `config` changes. */
export const QVAnimationCategory = observer(function QVAnimationCategory({ type, config, className, children }: Props) {
  const view = useRef<HTMLDivElement>(null)
  const animation = useRef<Animation>(undefined)
  const { status = 'forward' } = config

  // Made once; the time that it takes is that of the first settings.
  useLayoutEffect(() => {
    const { duration, curve = 'linear' } = config
    const easing = type === 'FADE' ? 'linear' : curve
    const timing = { duration: type === 'SLIDE' && isCalm() ? 0 : duration, easing, fill: 'both' } as const
    const made = view.current?.animate(frames(type, config), timing)
    if (status !== 'forward') made?.pause()
    animation.current = made
    return () => made?.cancel()
  }, [])

  useLayoutEffect(() => {
    const effect = animation.current?.effect
    if (effect instanceof KeyframeEffect) effect.setKeyframes(frames(type, config))
  }, [config.offset])

  const last = useRef(status)
  useLayoutEffect(() => {
    const { current } = animation
    if (!current || last.current === status) return
    last.current = status
    if (current.playState === 'finished') current.reverse()
    else if (current.playState === 'paused') current.play()
  }, [status])

  return (
    <div ref={view} className={className}>
      {children}
    </div>
  )
})
