import { observer } from 'mobx-react-lite'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { leavePage } from 'qv_common/navigator/QVNavigator'
import { CommonAppBar } from 'qv_common/widgets/CommonAppBar'
import { type MouseEvent, useState } from 'react'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { sides } from '../../model/OtcMarkets'
import { openSelectFiatPage } from '../../openPages'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'
import { areaKey, type OTCHomePageState } from './OTCHomePage'
import { openOptions, openOrders } from './options'
import { showSwitchTradingAreaDialog } from './SwitchTradingAreaDialog'

const [Down, Up] = [images['icon_arrow_down.png'], images['icon_arrow_up_red.png']]
const More = images['icon_more.png']
const Orders = images['icon_history.png']

interface Props {
  page: OTCHomePageState
}

/** The top of the market: the area, the fiat, what else there is, and the side. */
export const OTCHomeAppBar = observer(({ page }: Props) => {
  const leave = () => {
    defaultQVCacheManager.saveData(areaKey, page.area === 'p2p' ? '1' : '0')
    leavePage()
  }
  return (
    <>
      <CommonAppBar
        titleView={<Title page={page} />}
        useLargeTitle={false}
        backCallback={leave}
        actions={<Actions page={page} />}
        className={page.area === 'p2p' ? 'bg-dark01' : ''}
      />
      <SideSwitch page={page} />
    </>
  )
})

const Title = observer(function Title({ page }: Props) {
  const [isOpen, setOpen] = useState(false)
  const Arrow = isOpen ? Up : Down
  const choose = async ({ currentTarget }: MouseEvent) => {
    setOpen(true)
    await showSwitchTradingAreaDialog(page.area, currentTarget)
    setOpen(false)
  }
  return (
    <h1>
      <button
        type="button"
        aria-expanded={isOpen}
        className="flex h-44 items-center gap-4 font-medium text-16 text-white01"
        onClick={choose}
      >
        {localized(`new.${page.area}`)}
        <Arrow className={`size-14 ${isOpen ? 'text-red' : ''}`} />
      </button>
    </h1>
  )
})

const Actions = observer(({ page }: Props) => (
  <div className="mr-16 flex h-28 self-center rounded-14 bg-dark04 text-white01">
    <button
      type="button"
      disabled={!page.fiats.length}
      aria-label={`${localized('credit_card_recharge.select_fiat')} ${otcFilter.currency?.showName ?? ''}`}
      className="relative flex min-w-60 items-center justify-center gap-4 rounded-14 bg-main px-10 font-medium text-12 text-label after:absolute after:-inset-y-8 after:inset-x-0"
      onClick={() => openSelectFiatPage({ fiats: page.fiats })}
    >
      {otcFilter.currency?.showName ?? '--'}
      <Down className="size-14" />
    </button>
    <button
      type="button"
      aria-label={localized('more')}
      className="relative grid w-44 place-items-center after:absolute after:-inset-y-8 after:inset-x-0"
      onClick={({ currentTarget }) => openOptions(currentTarget)}
    >
      <More className="size-20" />
    </button>
  </div>
))

const SideSwitch = observer(({ page }: Props) => (
  <div
    className={`flex shrink-0 items-center bg-dark02 px-6 font-medium text-18 ${page.area === 'p2p' ? 'h-48 rounded-t-24' : 'h-56'}`}
  >
    {sides.map((side, index) => (
      <button
        key={side}
        type="button"
        aria-pressed={page.side === side}
        className={`h-full px-10 ${index ? 'before:mr-20 before:-ml-10 before:inline-block before:h-14 before:w-1 before:bg-dark05' : ''} ${page.side === side ? 'text-white01' : 'text-dark06'}`}
        onClick={() => page.shown[page.area].select(index)}
      >
        {localized(`new.${side}`)}
      </button>
    ))}
    <button
      type="button"
      aria-label={localized('home.otc_order')}
      className="ml-auto grid size-48 place-items-center text-gray02"
      onClick={() => openOrders(page)}
    >
      <Orders className="size-20" />
    </button>
  </div>
))
