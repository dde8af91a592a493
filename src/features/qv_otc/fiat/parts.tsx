import { observer } from 'mobx-react-lite'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import type { TextController } from 'qv_common/widgets/TextController'
import { amountFormat } from 'qv_common/widgets/textFormats'
import type { ReactNode } from 'react'
import { images } from '../assets/images'
import { localized } from '../common/localized'

const Down = images['icon_arrow_down.png']
const Card = images['icon_visa.png']
const Chosen = images['icon_selected.png']

const format = amountFormat(2)

/** How much money to spend, with its fiat. */
export const MoneyField = observer(({ controller, children }: { controller: TextController; children: ReactNode }) => (
  <CommonTextField
    title={localized('new.spend')}
    placeholder={localized('new.enter_amount')}
    controller={controller}
    format={format}
    inputMode="decimal"
    onChange={() => controller.tips && controller.validate()}
  >
    {children}
  </CommonTextField>
))

/** A coin or a fiat beside an amount; with `onTap` another can be chosen. */
export const Unit = observer(({ onTap, children }: { onTap?: () => void; children: ReactNode }) => (
  <button
    type="button"
    disabled={!onTap}
    className="flex h-full min-w-64 items-center justify-end gap-4 px-10"
    onClick={onTap}
  >
    {children}
    {onTap && <Down className="size-14 text-gray02" />}
  </button>
))

interface ChannelProps {
  name: string
  note: string
  isChosen: boolean
  onTap?: () => void
}

/** One way to pay. */
export const ChannelRow = observer(({ name, note, isChosen, onTap }: ChannelProps) => (
  <button
    type="button"
    aria-pressed={isChosen}
    className={`flex min-h-56 items-center gap-10 rounded-4 border bg-dark03 px-12 text-left ${isChosen ? 'border-main' : 'border-transparent'}`}
    onClick={onTap}
  >
    <Card className="size-20 text-gray02" />
    <span className="flex-1 font-medium">
      {name}
      <span className="block font-normal text-12 text-gray02">{note}</span>
    </span>
    {isChosen && <Chosen className="size-20 text-main" />}
  </button>
))
