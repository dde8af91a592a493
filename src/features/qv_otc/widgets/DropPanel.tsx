import { observer } from 'mobx-react-lite'
import { askBeforeLeaving } from 'qv_common/navigator/QVNavigator'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { type ComponentProps, type ReactNode, useEffect } from 'react'
import { images } from '../assets/images'
import { localized } from '../assets/localized'

const [Down, Up] = [images['icon_arrow_down.png'], images['icon_arrow_up_red.png']]

interface TitleProps extends ComponentProps<'button'> {
  isOpen: boolean
  /** A choice is in force. */
  isSet?: boolean
}

/** A title in a bar, under which a panel opens. */
export const DropTitle = observer(({ isOpen, isSet, children, ...button }: TitleProps) => {
  const Arrow = isOpen ? Up : Down
  return (
    <button
      type="button"
      aria-expanded={isOpen}
      className={`flex h-44 items-center gap-6 text-14 ${isOpen || isSet ? 'text-main' : 'text-white02'}`}
      {...button}
    >
      {children}
      <Arrow className="size-12" />
    </button>
  )
})

interface PanelProps {
  onClose: () => void
  onReset: () => void
  onConfirm: () => void
  children: ReactNode
}

/** Choices that come down from a bar and take effect together. The bar is `relative`, and lies above what follows it. */
export const DropPanel = observer(({ onClose, onReset, onConfirm, children }: PanelProps) => {
  // The way back leads out of the panel first.
  useEffect(
    () =>
      askBeforeLeaving(() => {
        onClose()
        return true
      }),
    [onClose],
  )
  return (
    <>
      <button
        type="button"
        tabIndex={-1}
        aria-label={localized('common.dialog_cancel')}
        className="absolute inset-x-0 top-full h-dvh bg-[rgb(0_0_0/0.54)] transition-opacity duration-300 active:opacity-100 starting:opacity-0"
        onClick={onClose}
      />
      <section className="absolute inset-x-0 top-full flex max-h-[70dvh] flex-col bg-dark02 transition-[clip-path] duration-300 [clip-path:inset(0)] starting:[clip-path:inset(0_0_100%)]">
        <div className="flex min-h-0 flex-col gap-12 overflow-y-auto overscroll-contain p-16">{children}</div>
        <div className="flex gap-12 px-16 pt-8 pb-16 *:h-44 *:w-0 *:flex-1">
          <CommonButton look="gray" onClick={onReset}>
            {localized('home.filter_reset_button')}
          </CommonButton>
          <CommonButton onClick={onConfirm}>{localized('home.filter_confirm_button')}</CommonButton>
        </div>
      </section>
    </>
  )
})
