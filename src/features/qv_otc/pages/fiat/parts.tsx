import { observer } from 'mobx-react-lite'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import type { TextController } from 'qv_common/widgets/TextController'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

const Down = images['icon_arrow_down.png']
const Chosen = images['icon_selected.png']

interface MoneyProps {
  controller: TextController
  onChange?: () => void
  children: ReactNode
}

/** How much money to spend, with its fiat. */
export const MoneyField = observer(({ controller, onChange, children }: MoneyProps) => (
  <CommonTextField
    title={localized('new.spend')}
    placeholder={localized('new.enter_amount')}
    controller={controller}
    decimals={2}
    enterKeyHint="done"
    onChange={onChange}
  >
    {children}
  </CommonTextField>
))

/** A coin or a fiat beside an amount; with `onTap` another can be chosen. */
export const Unit = observer(({ onTap, children }: { onTap?: () => void; children: ReactNode }) => (
  <button
    type="button"
    disabled={!onTap}
    className="flex h-full min-w-64 shrink-0 items-center justify-end gap-4 px-10 text-16"
    onClick={onTap}
  >
    {children}
    {onTap && <Down className="size-14 text-gray02" />}
  </button>
))

/** What the money buys, with the coin. */
export const ReceiveBox = observer(({ unit, children }: { unit: ReactNode; children: ReactNode }) => (
  <>
    <h2 className="mt-12 flex min-h-40 items-center font-medium text-14 text-gray02">
      {localized('confirm.purchase')}
    </h2>
    <div className="flex h-50 items-center rounded-4 bg-dark03 pl-10 text-16 text-white01">
      {children}
      {unit}
    </div>
  </>
))

export const Tip = observer(({ children }: { children: ReactNode }) => (
  <span className="min-w-0 flex-1 truncate text-14 text-dark06">{children}</span>
))

/** How the money goes there. */
export const ChannelHeading = observer(() => (
  <h2 className="mt-12 flex min-h-40 items-center font-medium text-14 text-gray02">
    {localized('credit_card_recharge.payment_channel')}
  </h2>
))

interface ChannelProps {
  icon: ReactNode
  name: string
  note?: string
  isChosen: boolean
  onTap?: () => void
}

/** One way to pay. */
export const ChannelRow = observer(({ icon, name, note, isChosen, onTap }: ChannelProps) => (
  <button
    type="button"
    aria-pressed={isChosen}
    className={`mb-10 flex min-h-56 w-full items-center gap-12 rounded-4 border bg-dark03 px-12 text-left ${isChosen ? 'border-main' : 'border-transparent'}`}
    onClick={onTap}
  >
    {icon}
    <span className="min-w-0 flex-1 font-medium text-16 text-white01">
      {name}
      {note && <span className="block font-normal text-12 text-gray02">{note}</span>}
    </span>
    {isChosen && <Chosen className="size-20 shrink-0 text-main" />}
  </button>
))
