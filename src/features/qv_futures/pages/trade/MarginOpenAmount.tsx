import { observer } from 'mobx-react-lite'

interface Props {
  label: string
  /** An amount with its coin. They may change while the box is open. */
  amounts: () => readonly (readonly [amount: string, coin: string])[]
}

/** What two coins together make: the margin of an order, or what is free. */
export const MarginOpenAmount = observer(({ label, amounts }: Props) => (
  <div className="flex items-center gap-8">
    <span className="shrink-0">{label}</span>
    <ul className="min-w-0 flex-1 divide-y divide-dark04 border-dark04 border-l text-right text-white02">
      {amounts().map(([amount, coin]) => (
        <li key={coin} className="break-words py-6 pl-8">
          {amount} {coin}
        </li>
      ))}
    </ul>
  </div>
))
