import { observer } from 'mobx-react-lite'
import type { ComponentProps } from 'react'

const sizes = {
  SMALLER: 'default:h-24 default:min-w-40 default:text-12 after:-inset-y-8',
  SMALL: 'default:h-32 default:w-110 default:text-14 after:-inset-y-4',
  NORMAL: 'default:h-40 default:w-167 default:text-16',
  BIG: 'default:h-40 default:w-252 default:text-16',
  BIGGER: 'default:h-48 default:w-327 default:text-16',
}

const looks = {
  theme: 'default:bg-main default:text-label',
  gray: 'default:bg-dark04 default:text-white01',
  clear: 'default:text-main',
}
export type ButtonLook = keyof typeof looks

interface Props extends ComponentProps<'button'> {
  buttonSize?: keyof typeof sizes
  look?: ButtonLook
}

/**
 * The button of the whole client. It takes all that a `<button>` takes, and its classes change its looks:
 * `<CommonButton className="h-48 w-full bg-up" onClick={…}>`. A long label takes two lines. A small one takes taps from
 * around it.
 */
export const CommonButton = observer(({ buttonSize = 'NORMAL', look = 'theme', className = '', ...button }: Props) => (
  <button
    type="button"
    {...button}
    className={`default:relative default:shrink-0 default:rounded-4 default:px-8 text-balance default:font-medium leading-[1.15] after:absolute after:inset-0 pressed:opacity-60 disabled:bg-dark05 disabled:text-gray02 disabled:opacity-100 ${sizes[buttonSize]} ${looks[look]} ${className}`}
  />
))

/** The order button of the contract pages: as wide as its row. */
export const CommonFuturesButton = observer(({ className = '', ...button }: Props) => (
  <CommonButton {...button} className={`w-full shrink rounded-3 ${className}`} />
))
