import { observer } from 'mobx-react-lite'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { chooseSpotCoin, type Moving } from '../actions/pickers'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { IconName } from './IconName'

const Arrow = images['finance_right_arrow_small_icon.png']
const Tick = images['finance_circle_tick_icon.png']

interface Props<T> {
  coin: string
  /** What the coin has to be open for. */
  check?: Moving
  onCoin: (coin: string) => void
  /** Missing for a coin without networks. */
  chains?: readonly T[]
  chosen?: T
  onChain?: (chain: T) => void
}

/** A coin and its networks, both to be changed. */
export const FinanceAddressChain = observer(<T extends { showName: string }>(props: Props<T>) => {
  const { coin, check, onCoin, chains, chosen, onChain } = props
  const changeCoin = async () => {
    const other = await chooseSpotCoin(check)
    if (other && other !== coin) onCoin(other)
  }
  return (
    <section>
      <button
        type="button"
        className="flex h-60 w-full items-center gap-12 text-left text-12 text-gray02 active:opacity-60"
        onClick={() => void changeCoin()}
      >
        <CommonIconCoin currencyType={coin} className="size-32" />
        <span className="min-w-0 flex-1">
          <span className="block font-medium text-16 text-white01">{coin}</span>
          <IconName currencyType={coin} />
        </span>
        <Arrow className="size-20" />
      </button>
      {chains && (
        <fieldset className="border-dark04 border-t pt-12 pb-16">
          <legend className="sr-only">{localized('选择主网')}</legend>
          <p className="pb-12 text-14 text-gray02">{localized('选择主网：')}</p>
          <div className="flex flex-wrap gap-12">
            {chains.map((chain) => (
              <button
                key={chain.showName}
                type="button"
                aria-pressed={chain === chosen}
                className="relative min-h-40 min-w-76 rounded-4 border border-transparent bg-dark03 px-12 text-14 text-white01 aria-pressed:border-main aria-pressed:text-main"
                onClick={() => onChain?.(chain)}
              >
                {chain.showName}
                {chain === chosen && <Tick className="absolute -top-7 -right-7 size-14 rounded-7 bg-dark02" />}
              </button>
            ))}
          </div>
        </fieldset>
      )}
    </section>
  )
})
