import { observer } from 'mobx-react-lite'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import { CommonStatusView } from 'qv_common/widgets/CommonStatusView'
import type { ReactNode } from 'react'
import { chooseMoving } from '../actions/openMoving'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { type Worth, written } from '../model/Worth'
import { openTransfer } from '../openPages'
import { type AssetsFigure, assets } from '../stores/AssetsConvert'
import { headerValuation, seeMoney } from '../stores/choices'
import { FiatEstimate, Private } from './Money'

interface Props {
  /** Such as "Total assets". */
  title: string
  worth?: Worth
  /** Whose failures matter to it. */
  figure?: AssetsFigure
  /** At the right of the title. */
  right?: ReactNode
  /** Under the total: more figures, a `FinanceOptions`. */
  children?: ReactNode
}

/** The card on top of a finance page: what it is all worth. */
export const FinanceHeader = observer(({ title, worth, figure = 'main', right, children }: Props) => {
  const money = headerValuation().current
  return (
    <section className="rounded-t-12 bg-dark02 px-16 pt-8 pb-16">
      <div className="flex min-h-44 items-center gap-8 text-14 text-gray02">
        {title} ({money})
        <CommonSelectBox
          aria-label={localized('显示金额')}
          value={seeMoney().current}
          onChange={(isShown) => seeMoney().choose(isShown)}
          selected={images['finance_open_eye_icon.png']}
          unselected={images['finance_close_eye_icon.png']}
        />
        <span className="ml-auto">{right}</span>
      </div>
      <p className="flex flex-wrap items-baseline gap-x-8 text-14 text-gray02">
        <span className="font-bold text-28 text-white01">
          <Private>{written(worth, money)}</Private>
        </span>
        <FiatEstimate worth={worth} />
      </p>
      {children}
      {assets().hasFailed(figure) && (
        <CommonStatusView status="networkError" onRetry={assets().refresh} className="pt-24" />
      )}
    </section>
  )
})

/** The same on every finance page. */
export const TransferButton = observer(() => (
  <CommonButton
    buttonSize="SMALL"
    look="gray"
    className="w-full"
    onClick={() => void openTransfer({ type: 'diffAccount', currencyType: 'USDT' })}
  >
    {localized('划转')}
  </CommonButton>
))

/** What can be done with money, whatever the page is. */
export const FinanceOptions = observer(() => (
  <div className="mt-16 grid grid-cols-3 gap-8">
    <CommonButton buttonSize="SMALL" className="w-full" onClick={() => void chooseMoving('topUp')}>
      {localized('充值')}
    </CommonButton>
    <CommonButton buttonSize="SMALL" look="gray" className="w-full" onClick={() => void chooseMoving('withdrawal')}>
      {localized('提现')}
    </CommonButton>
    <TransferButton />
  </div>
))

const Records = images['finance_record_icon.png']

/** Leads from a header to the records behind it. */
export const RecordsButton = observer(({ name, onTap }: { name: string; onTap: () => void }) => (
  <button type="button" aria-label={name} className="grid size-44 place-items-center text-gray02" onClick={onTap}>
    <Records className="size-20" />
  </button>
))
