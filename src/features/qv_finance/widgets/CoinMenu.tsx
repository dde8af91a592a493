import { observer } from 'mobx-react-lite'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import type { ReactNode } from 'react'

interface Option {
  coin: string
  /** In place of its code. */
  name?: string
  /** Behind the name. */
  note: ReactNode
  /** How much of it there is. */
  value: ReactNode
}

interface Props {
  options: readonly Option[]
  place: { top: number; left: number; width: number }
  onTap: (coin: string) => void
}

const Menu = observer(({ options, place, onTap }: Props) => (
  <div className="absolute max-h-180 overflow-y-auto rounded-4 bg-dark03 shadow-lg" style={place}>
    {options.map(({ coin, name = coin, note, value }) => (
      <button
        key={coin}
        type="button"
        className="flex min-h-60 w-full items-center gap-12 px-12 text-left text-16 text-white02 not-last:border-dark01 not-last:border-b active:bg-dark04"
        onClick={() => onTap(coin)}
      >
        <CommonIconCoin currencyType={coin} className="size-28" />
        <span className="flex min-w-0 flex-1 flex-wrap items-baseline gap-x-4">
          {name}
          <span className="min-w-0 text-14 text-gray02">{note}</span>
        </span>
        <span className="font-medium">{value}</span>
      </button>
    ))}
  </div>
))

/** A few coins in a list under a box, as wide as that. Ends with the one tapped, or with nothing. */
export function chooseUnder(box: Element, options: readonly Option[]): Promise<string | undefined> {
  const { bottom, left, width } = box.getBoundingClientRect()
  const place = { top: bottom + 4, left, width }
  return showQVEDialog<string>('CoinMenu', (close) => <Menu options={options} place={place} onTap={close} />, {
    barrierColor: 'transparent',
  })
}
