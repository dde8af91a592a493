import { observer } from 'mobx-react-lite'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { localized } from '../assets/localized'

const Down = images['finance_down_triangle_icon.png']
const look = 'flex min-h-50 w-full items-center gap-8 rounded-4 bg-dark03 px-12 text-left text-16 text-white01'

interface Props {
  coin: string
  /** In place of its code. */
  name?: string
  /** At the right. */
  children?: ReactNode
  /** Lets the user choose another one. */
  onTap?: (box: Element) => void
}

/** The coin that is moved. */
export const CoinBox = observer(({ coin, name = coin, children, onTap }: Props) => {
  const content = (
    <>
      <CommonIconCoin currencyType={coin} className="size-20" />
      <span className="shrink-0 font-medium">{name}</span>
      <span className="min-w-0 flex-1 break-words text-right">{children}</span>
      {onTap && <Down className="size-16 shrink-0 text-gray02" />}
    </>
  )
  if (!onTap) return <p className={look}>{content}</p>
  return (
    <button
      type="button"
      aria-label={`${localized('币种')} ${name}`}
      className={`${look} pressed:opacity-60`}
      onClick={({ currentTarget }) => onTap(currentTarget)}
    >
      {content}
    </button>
  )
})
