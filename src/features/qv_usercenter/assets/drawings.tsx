import { observer } from 'mobx-react-lite'
import { images as common } from 'qv_common/assets/images'

interface Props {
  className?: string
}

/** What rises and what falls, in the colours for them. */
const trend = (up: string, down: string) =>
  observer(({ className = '' }: Props) => (
    <svg viewBox="0 0 24 24" fill="currentColor" className={`inline-block shrink-0 ${className}`} aria-hidden="true">
      <path d="M7 4l5 7H9v9H5v-9H2z" className={up} />
      <path d="M17 20l-5-7h3V4h4v9h3z" className={down} />
    </svg>
  ))
export const RedUp = trend('text-red', 'text-green')
export const RedDown = trend('text-green', 'text-red')

const Coins = common['qv_icon.png']

export const Logo = observer(({ className = '' }: Props) => (
  <span className={`grid place-items-center rounded-20 bg-main text-label ${className}`}>
    <Coins className="size-3/5" />
  </span>
))

const prices = 'M29 124l15-14 13 7 16-24 14 10 16-26 18 8'

/** A phone that shows a rising price. */
export const Phone = observer(({ className }: Props) => (
  <svg viewBox="0 0 150 210" fill="none" className={className} aria-hidden="true">
    <rect x="15" y="4" width="120" height="220" rx="16" fill="#12161c" stroke="#8a93a0" strokeWidth="3" />
    <rect x="58" y="12" width="34" height="5" rx="2.5" fill="#4a525d" />
    <rect x="29" y="32" width="44" height="7" rx="3.5" fill="#dce1e8" />
    <rect x="29" y="46" width="66" height="11" rx="5.5" fill="#2fbf86" />
    <path d={`${prices}v58H29z`} fill="#2fbf86" fillOpacity="0.15" />
    <path d={prices} stroke="#2fbf86" strokeWidth="4" strokeLinecap="round" strokeLinejoin="round" />
    <rect x="29" y="156" width="43" height="16" rx="4" fill="#2fbf86" />
    <rect x="78" y="156" width="43" height="16" rx="4" fill="#e5455b" />
  </svg>
))
