import { observer } from 'mobx-react-lite'
import { Fragment, useEffect, useState } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { Spinner } from './CommonStatusView'
import { overlay } from './overlay'

const icons = {
  success: { Icon: images['icon_toast_success.png'], colour: 'text-green' },
  failed: { Icon: images['icon_toast_failed.png'], colour: 'text-red' },
}

const Sign = observer(() => {
  const { kind, toastType = 'normal', process = 0 } = overlay.content
  if (kind === 'loading') return <Spinner className="size-20 animate-spin text-red" />
  if (kind === 'progress') return <Ring process={process} />
  if (toastType === 'normal') return
  const { Icon, colour } = icons[toastType]
  return <Icon className={`size-20 ${colour}`} />
})

const Ring = observer(({ process }: { process: number }) => (
  <svg
    viewBox="0 0 24 24"
    fill="none"
    stroke="currentColor"
    strokeWidth="2.5"
    className="size-20 text-red"
    aria-hidden="true"
  >
    <circle cx="12" cy="12" r="10" opacity="0.2" />
    <circle
      cx="12"
      cy="12"
      r="10"
      pathLength="1"
      strokeDasharray="1"
      strokeDashoffset={1 - process}
      transform="rotate(-90 12 12)"
    />
  </svg>
))

/** Keeps keys from pressing a button or sending a form, except in a bar and the home screen's tabs. */
function holdKeys(): () => void {
  const hold = (event: KeyboardEvent) => {
    const target = event.target as Element
    const fires = event.key === 'Enter' || (event.key === ' ' && target.matches('button'))
    if (!fires || target.closest('header, nav [role=tablist]')) return
    event.preventDefault()
    event.stopPropagation()
  }
  addEventListener('keydown', hold, true)
  return () => removeEventListener('keydown', hold, true)
}

/**
 * Shows what `CommonToast` and `QVLoading` say. While something loads, a page takes no taps and keys, so that an order is not sent
 * twice; its bar with the way back does, and so do the home screen's tabs.
 */
export const QVLoadingOverlay = observer(function QVLoadingOverlay({ hasTabs }: { hasTabs?: boolean }) {
  const { shown, content, isBusy, toastSince } = overlay
  const [hasCome, setHasCome] = useState(false)
  useEffect(() => (isBusy ? holdKeys() : undefined), [isBusy])
  return (
    // Below a bar of two rows, so that a message hides neither a market's name nor "could not connect".
    <div className="pointer-events-none fixed inset-0 grid content-start justify-items-center px-40 pt-[calc(env(safe-area-inset-top)+100*var(--spacing))]">
      {isBusy && (
        <div
          className={`pointer-events-auto absolute inset-x-0 top-[calc(env(safe-area-inset-top)+44px)] bottom-0 ${hasTabs ? 'not-typing:bottom-[calc(var(--foot)+52*var(--spacing)+1px)]' : ''}`}
        />
      )}
      {/* It is always there: a screen reader says only what comes into it. */}
      <div
        role="status"
        className={`relative flex flex-col items-center gap-8 rounded-8 border border-dark04 bg-(--qv_common-toastBg) px-20 py-16 text-center text-12 text-white02 shadow-lg transition-opacity duration-200 ${shown ? '' : 'opacity-0'}`}
        onTransitionEnd={() => setHasCome(overlay.shown)}
      >
        {(shown || hasCome) && (
          <Fragment key={toastSince}>
            <Sign />
            {content.text ||
              (content.kind !== 'toast' && <span className="sr-only">{commonLocalized('正在加载')}</span>)}
          </Fragment>
        )}
      </div>
    </div>
  )
})
