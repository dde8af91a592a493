import { observer } from 'mobx-react-lite'
import { QVAnimationCategory, type SlideTransitionDir } from 'qv_animation/common/QVAnimationCategory'
import type { ComponentProps, ReactNode } from 'react'
import { images } from '../assets/images'
import { commonLocalized } from '../common/commonLocalized'
import { leavePage } from '../navigator/QVNavigator'
import { CommonAutoSizeText } from './CommonAutoSizeText'

interface Props {
  title?: string
  /** In place of the title in the bar, which then is only read aloud. */
  titleView?: ReactNode
  /** In place of the way back. */
  leading?: ReactNode
  /** On the right: an `AppBarButton` or two. */
  actions?: ReactNode
  /** In place of leaving the page. */
  backCallback?: () => void
  /** A cross in place of the arrow. */
  isClose?: boolean
  centerTitle?: boolean
  /** The title stands large under the bar unless this is false. */
  useLargeTitle?: boolean
  useMediumTitle?: boolean
  /** From where the buttons slide in when the page opens; otherwise they stand there. */
  animation?: SlideTransitionDir
  className?: string
}

/** The top of a page. */
export const CommonAppBar = observer((props: Props) => {
  const {
    title = '',
    titleView,
    leading,
    actions,
    centerTitle,
    useLargeTitle = true,
    useMediumTitle,
    animation,
    className = '',
  } = props
  const plain = !useLargeTitle && !useMediumTitle
  return (
    <header className={`relative shrink-0 pt-[env(safe-area-inset-top)] text-white01 default:bg-dark02 ${className}`}>
      <div
        className={`grid h-44 items-center ${centerTitle ? 'grid-cols-[1fr_auto_1fr]' : 'grid-cols-[auto_1fr_auto]'}`}
      >
        <BarButtons animation={animation}>{leading ?? <BackButton {...props} />}</BarButtons>
        {titleView ? (
          titleView
        ) : plain && title ? (
          <h1 className="min-w-0 font-bold text-18">
            <CommonAutoSizeText minFontSize={14}>{title}</CommonAutoSizeText>
          </h1>
        ) : (
          <span />
        )}
        <BarButtons animation={animation} className="justify-end">
          {actions}
        </BarButtons>
      </div>
      {plain && titleView && title && <h1 className="sr-only">{title}</h1>}
      {useLargeTitle ? <LargeTitle title={title} /> : useMediumTitle && <MediumTitle title={title} />}
    </header>
  )
})

const easeOutQuint = 'cubic-bezier(0.23, 1, 0.32, 1)'

const BarButtons = observer(
  ({ animation, className = '', children }: Pick<Props, 'animation' | 'className'> & { children: ReactNode }) =>
    animation ? (
      <QVAnimationCategory
        type="SLIDE"
        config={{ duration: 1000, offset: 3, curve: easeOutQuint, directionValue: animation }}
        className={`flex ${className}`}
      >
        {children}
      </QVAnimationCategory>
    ) : (
      <div className={`flex ${className}`}>{children}</div>
    ),
)

const BackButton = observer(({ isClose, backCallback }: Props) => {
  const Icon = images[isClose ? 'title_close.png' : 'appbar_back.png']
  return (
    <AppBarButton aria-label={commonLocalized(isClose ? 'close' : 'back')} onClick={backCallback ?? leavePage}>
      <Icon className="size-24" />
    </AppBarButton>
  )
})

/** An icon or a short text in a bar, easy to hit. */
export const AppBarButton = observer(({ className = '', ...button }: ComponentProps<'button'>) => (
  <button
    type="button"
    {...button}
    className={`grid h-44 place-items-center text-14 pressed:opacity-60 disabled:text-gray02 default:min-w-48 default:px-12 ${className}`}
  />
))

const LargeTitle = observer(({ title }: { title: string }) => (
  <h1 className="flex h-62 items-center px-16 pb-4 font-medium text-28 leading-[1.3]">
    <CommonAutoSizeText minFontSize={18}>{title}</CommonAutoSizeText>
  </h1>
))

const MediumTitle = observer(({ title }: { title: string }) => (
  <h1 className="h-31 px-16 font-medium text-18 leading-[1.3]">
    <CommonAutoSizeText minFontSize={14}>{title}</CommonAutoSizeText>
  </h1>
))
