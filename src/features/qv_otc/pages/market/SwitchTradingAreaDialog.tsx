import { observer } from 'mobx-react-lite'
import { showQVEDialog } from 'qv_common/navigator/QVNavigator'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { otcEventBus, SwitchTradingAreaEvent, type TradingArea } from './SwitchTradingAreaEvent'

const Selected = images['icon_selected.png']
const areas = { express: 'new.one_click_buy_sell', p2p: 'new.more_options_offers' } as const

interface Props {
  area: TradingArea
  /** Where the bar ends, under which it comes down. */
  top: number
  close: () => void
}

const SwitchTradingAreaDialog = observer(({ area: shown, top, close }: Props) => {
  const choose = (area: TradingArea) => {
    if (area !== shown) otcEventBus.fire(new SwitchTradingAreaEvent(area))
    close()
  }
  return (
    <div className="absolute inset-x-0 bottom-0 flex flex-col" style={{ top }}>
      <div className={`divide-y divide-dark04 ${shown === 'express' ? 'bg-dark02' : 'bg-dark01'}`}>
        {(['express', 'p2p'] as const).map((area) => (
          <button
            key={area}
            type="button"
            aria-pressed={area === shown}
            className="flex h-64 w-full items-center justify-between px-16 text-left"
            onClick={() => choose(area)}
          >
            <span>
              <span className="block font-medium text-18 text-white01">{localized(`new.${area}`)}</span>
              <span className="text-12 text-gray02">{localized(areas[area])}</span>
            </span>
            {area === shown && <Selected className="size-24 text-main" />}
          </button>
        ))}
      </div>
      <button
        type="button"
        tabIndex={-1}
        aria-label={localized('common.dialog_cancel')}
        className="flex-1 bg-[rgb(0_0_0/0.6)] active:opacity-100"
        onClick={close}
      />
    </div>
  )
})

/** Lets the user turn to the other area. `title` stands in the bar above. */
export const showSwitchTradingAreaDialog = (area: TradingArea, title: Element) =>
  showQVEDialog<void>(
    'SwitchTradingAreaDialog',
    (close) => <SwitchTradingAreaDialog area={area} top={title.getBoundingClientRect().bottom} close={close} />,
    { barrierColor: 'transparent', transitionDuration: 120 },
  )
