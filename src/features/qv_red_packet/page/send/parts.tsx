import { observer } from 'mobx-react-lite'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import type { TextController } from 'qv_common/widgets/TextController'
import type { ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../common/localized'

const [Arrow, Warning] = [images['icon_the_arrow.png'], images['icon_warn_hint.png']]

/** Under a field: what is to know, and what is wrong. */
export const Tip = observer(({ note, children }: { note?: ReactNode; children?: string }) => (
  <p className="flex justify-between gap-12 py-6 text-12 text-gray02">
    <span>{note}</span>
    <span role="status" className="text-right text-red">
      {children}
    </span>
  </p>
))

/** Before an amount: its coin, which a tap changes. */
export const CoinButton = observer(({ name, icon, onTap }: { name: string; icon: ReactNode; onTap: () => void }) => (
  <button
    type="button"
    aria-label={`${localized('select_coin')} ${name}`}
    className="flex h-full shrink-0 items-center gap-6 pl-10 font-medium text-16 text-white01 pressed:opacity-60"
    onClick={onTap}
  >
    {icon}
    {name}
    <Arrow className="size-16 text-gray02" />
    <span className="h-16 w-1 bg-dark05" />
  </button>
))

/** The words that come with a packet; the usual ones without any. */
export const Greeting = observer(({ title, controller }: { title?: string; controller: TextController }) => (
  <CommonTextField
    title={title}
    className="mt-12"
    aria-label={localized('str_wishes_title')}
    placeholder={localized('best_wishes')}
    controller={controller}
    maxLength={25}
  />
))

export const AmountShown = observer(({ amount, coin }: { amount: string; coin?: string }) => (
  <p className="mt-32 text-center font-bold text-35 text-red">
    {amount || '-.-'} <small className="text-16">{coin?.toUpperCase()}</small>
  </p>
))

export const Warn = observer(({ children }: { children: string }) => (
  <p className="mt-16 flex items-center justify-center gap-6 text-12 text-gray02">
    <Warning className="size-15 shrink-0" />
    {children}
  </p>
))
