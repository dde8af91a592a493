import type { LucideIcon } from 'lucide-react'
import { observer } from 'mobx-react-lite'
import type { ComponentType, MouseEvent, ReactNode } from 'react'
import { images } from '../assets/images'
import { rise } from '../model/QVTickerDataModel'

const Switch = images['icon_market_switch.png']

interface Props {
  currency: string
  exchange: string
  riseRate?: string
  /** What kind of market it is, under its name. */
  caption?: string
  /** Beside the name. */
  badge?: ReactNode
  marketNameOnTap: () => void
  /** `TradeHeaderButton`s. */
  children?: ReactNode
}

/** The head of a trading page: its market, which a tap changes. It stays while the page is scrolled. */
export const TradeHeader = observer((props: Props) => {
  const { currency, exchange, riseRate, caption, badge, marketNameOnTap, children } = props
  const { colour, text } = rise(riseRate)
  return (
    <header className="sticky top-0 z-2 flex h-51 items-center border-dark04 border-b bg-dark02 pr-7 pl-15">
      <button
        type="button"
        className="flex h-full min-w-0 items-center gap-8 pressed:opacity-60"
        onClick={marketNameOnTap}
      >
        <Switch className="size-16 shrink-0 text-gray02" />
        <span className="min-w-0 text-left">
          <h1 className={`truncate font-bold text-white01 ${caption ? 'text-18 leading-[1.2]' : 'text-20'}`}>
            {currency}/{exchange}
          </h1>
          {caption && <span className="block truncate text-10 text-gray02">{caption}</span>}
        </span>
      </button>
      <span className={`ml-8 shrink-0 text-14 ${colour}`}>{text === '--' ? '--%' : text}</span>
      {badge}
      <div className="ml-auto flex shrink-0">{children}</div>
    </header>
  )
})

interface ButtonProps {
  label: string
  icon: LucideIcon | ComponentType<{ className?: string }>
  onClick: (event: MouseEvent<HTMLButtonElement>) => void
}

export const TradeHeaderButton = observer(({ label, icon: Icon, onClick }: ButtonProps) => (
  <button
    type="button"
    aria-label={label}
    className="grid size-40 place-items-center text-gray02 pressed:opacity-60"
    onClick={onClick}
  >
    <Icon className="size-24 stroke-[1.5]" />
  </button>
))
