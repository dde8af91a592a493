import { observer } from 'mobx-react-lite'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { OtcCurrencyModel } from '../../model/OtcMarkets'
import { otcFilter } from '../../stores/QVOtcHomeFilterItem'

const Selected = images['icon_selected.png']

interface Props {
  fiats: readonly OtcCurrencyModel[]
  close: () => void
}

/** The fiats, one of which the market is shown for. */
export const OTCSelectFailCoinPage = observer(({ fiats, close }: Props) => {
  const choose = (fiat: OtcCurrencyModel) => {
    otcFilter.chooseCurrency(fiat)
    close()
  }
  return (
    <CommonPage title={localized('credit_card_recharge.select_fiat')} useLargeTitle={false} centerTitle>
      {fiats.map((fiat) => {
        const isChosen = fiat === otcFilter.currency
        return (
          <button
            key={fiat.id}
            type="button"
            aria-pressed={isChosen}
            className="flex h-48 items-center gap-12 text-14"
            onClick={() => choose(fiat)}
          >
            <span className="w-43 text-right text-gray02">{fiat.symbol}</span>
            <span className="flex h-full flex-1 items-center justify-between border-dark04 border-b text-white01">
              {fiat.showName}
              {isChosen && <Selected className="size-16 text-main" />}
            </span>
          </button>
        )
      })}
    </CommonPage>
  )
})
