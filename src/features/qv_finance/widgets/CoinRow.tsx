import { observer } from 'mobx-react-lite'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import type { ReactNode } from 'react'
import { IconName } from './IconName'

interface Props {
  /** Or a pair, such as BTC/USDT. */
  coin: string
  value: ReactNode
  /** Under the value. */
  note?: ReactNode
  onTap: () => void
}

/** A coin in a list: its logo and names, and what the user has of it. */
export const CoinRow = observer(({ coin, value, note, onTap }: Props) => {
  const [code = ''] = coin.split('/')
  return (
    <button
      type="button"
      className="flex h-60 w-full items-center gap-12 px-16 text-left text-12 text-gray02 active:opacity-60"
      onClick={onTap}
    >
      <CommonIconCoin currencyType={code} />
      <span className="min-w-0 flex-1">
        <span className="block text-16 text-white02">{coin}</span>
        <IconName currencyType={code} />
      </span>
      <span className="text-right">
        <span className="block text-16 text-white01">{value}</span>
        {note}
      </span>
    </button>
  )
})
