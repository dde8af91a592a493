import { observer } from 'mobx-react-lite'
import { AppBarButton } from 'qv_common/widgets/CommonAppBar'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import type { TextController } from 'qv_common/widgets/TextController'
import type { ComponentProps, ReactNode } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'

const [Arrow, Warning] = [images['icon_the_arrow.png'], images['icon_warn_hint.png']]

interface PageProps {
  openRecords: () => unknown
  onSend: () => Promise<void>
  children: ReactNode
}

/** A page that sends packets of money, with the way to those sent before. */
export const SendPage = observer(({ openRecords, onSend, children }: PageProps) => (
  <CommonPage
    title={localized('send_redpacket')}
    useLargeTitle={false}
    centerTitle
    actions={
      <AppBarButton className="text-red" onClick={() => openRecords()}>
        {localized('redpacket_record')}
      </AppBarButton>
    }
    onSubmit={onSend}
  >
    {children}
  </CommonPage>
))

interface CountProps extends Pick<ComponentProps<typeof CommonTextField>, 'title' | 'placeholder' | 'onChange'> {
  controller: TextController
  unit?: string
}

/** For a whole number. */
export const CountField = observer(({ unit, ...field }: CountProps) => (
  <CommonTextField {...field} decimals={0}>
    {unit && <span className="shrink-0 pr-12 text-14 text-gray02">{unit}</span>}
  </CommonTextField>
))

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

interface Shown {
  amount: string
  coin?: string
  /** How many packets of the amount there are. */
  times?: number
}

export const AmountShown = observer(({ amount, coin, times = 1 }: Shown) => (
  <p className="mt-32 break-words text-center font-bold text-35 text-red">
    {amount || '-.-'}{' '}
    <small className="text-16">
      {coin?.toUpperCase()} {times > 1 && `× ${times}`}
    </small>
  </p>
))

export const Warn = observer(({ children }: { children: string }) => (
  <p className="mt-16 flex items-center justify-center gap-6 text-12 text-gray02">
    <Warning className="size-15 shrink-0" />
    {children}
  </p>
))
