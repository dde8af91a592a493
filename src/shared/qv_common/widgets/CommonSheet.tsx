import { observer } from 'mobx-react-lite'
import type { ComponentProps, ReactNode } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { PageContent } from './PageContent'

const Close = images['icon_big_del.png']

interface Props extends ComponentProps<typeof PageContent> {
  /** Without one, "cancel" stands under it all in place of a cross. */
  title?: string
  onClose: () => void
  /** In place of the cross: what takes over the choice. "Cancel" then stands at the left. */
  action?: ReactNode
}

/** What `showQVEActionDialog` shows at the bottom edge. As on a page, `className` is for the part that scrolls. */
export const CommonSheet = observer(({ title, onClose, action, ...content }: Props) => (
  <section
    aria-label={title}
    className="flex max-h-[85%] w-full flex-col self-end overflow-hidden rounded-t-12 bg-dark02 text-14 text-white02"
  >
    {title !== undefined && (
      <header className="grid h-56 shrink-0 grid-cols-[1fr_auto_1fr] items-center text-gray02">
        <span>{action && <SheetButton onClick={onClose}>{commonLocalized('cancel')}</SheetButton>}</span>
        <h2 className="font-medium text-17 text-white01">{title}</h2>
        <span className="justify-self-end">
          {action ?? (
            <SheetButton aria-label={commonLocalized('cancel')} onClick={onClose}>
              <Close className="size-24" />
            </SheetButton>
          )}
        </span>
      </header>
    )}
    <PageContent {...content} />
    {title === undefined && (
      <button
        type="button"
        className="h-[calc(56*var(--spacing)+var(--foot))] w-full shrink-0 border-dark01 border-t-4 pb-(--foot) text-18 text-gray02"
        onClick={onClose}
      >
        {commonLocalized('cancel')}
      </button>
    )}
  </section>
))

/** Beside a sheet's title. */
export const SheetButton = observer(({ className = '', ...button }: ComponentProps<'button'>) => (
  <button type="button" {...button} className={`h-56 min-w-56 px-16 ${className}`} />
))
