import { observer } from 'mobx-react-lite'
import type { ComponentType, MouseEvent, ReactNode } from 'react'
import { images } from '../assets/images'
import { tradeLocalized } from '../common/tradeLocalized'
import { rise } from '../model/QVTickerDataModel'

const Switch = images['icon_market_switch.png']

interface Props {
  currency: string
  exchange: string
  /** In percent. Views of it follow the price alone. */
  riseRate: () => string
  /** What kind of market it is, under its name. */
  caption?: string
  /** Sets the market off from others. */
  tag?: string
  marketNameOnTap: () => void
  /** `TradeHeaderButton`s. */
  children: ReactNode
}

/** The head of a trading page: its market, which a tap changes. It stays while the page is scrolled. */
export const TradeHeader = observer((props: Props) => {
  const { currency, exchange, riseRate, caption, tag, marketNameOnTap, children } = props
  return (
    <header className="sticky top-0 z-2 flex h-51 items-center border-dark04 border-b bg-dark02 pr-7 pl-15">
      <h1 className={`h-full min-w-0 font-bold text-white01 ${caption ? 'text-18 leading-[1.2]' : 'text-20'}`}>
        <button
          type="button"
          className="flex size-full items-center gap-8 text-left pressed:opacity-60"
          onClick={marketNameOnTap}
        >
          <Switch className="size-16 shrink-0 text-gray02" />
          <span className="min-w-0">
            <span className="block truncate">
              {currency}/{exchange}
            </span>
            {caption && <span className="block truncate font-normal text-10 text-gray02">{caption}</span>}
          </span>
          <span className="sr-only">{tradeLocalized('选择市场')}</span>
        </button>
      </h1>
      <RiseRate riseRate={riseRate} />
      {tag && (
        <span className="ml-8 min-w-0 truncate rounded-full border border-down px-8 text-12 text-down">{tag}</span>
      )}
      <div className="ml-auto flex shrink-0">{children}</div>
    </header>
  )
})

const RiseRate = observer(({ riseRate }: Pick<Props, 'riseRate'>) => {
  const { colour, text } = rise(riseRate())
  return <span className={`ml-8 shrink-0 text-14 ${colour}`}>{text}</span>
})

interface ButtonProps {
  label: string
  icon: ComponentType<{ className?: string }>
  onTap: (button: Element) => void
}

export const TradeHeaderButton = observer(({ label, icon: Icon, onTap }: ButtonProps) => (
  <button
    type="button"
    aria-label={label}
    className="grid size-40 place-items-center text-gray02 pressed:opacity-60"
    onClick={({ currentTarget }: MouseEvent) => onTap(currentTarget)}
  >
    <Icon className="size-24 stroke-[1.5]" />
  </button>
))
