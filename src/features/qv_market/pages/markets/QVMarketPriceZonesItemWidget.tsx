import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { Localized } from 'qv_localizable/Localized'
import { priceColour } from 'qv_trade_base/common/MarketPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { openKLinePage } from '../../actions/openKLinePage'
import { priceOf, shownPrice } from '../../stores/prices'
import { MarketName } from '../../widgets/MarketName'
import { RiseRate } from '../../widgets/RiseRateBadge'

/** A market of a zone, with its coin's picture and name. */
export const QVMarketPriceZonesItemWidget = observer(({ row }: { row: QVMarketPriceModel }) => {
  const price = priceOf(row)
  return (
    <button
      type="button"
      className="grid h-60 w-full grid-cols-[auto_minmax(0,1fr)_88px_92px] items-center gap-8 px-16 text-left text-12 text-gray02 active:bg-dark03 active:opacity-100"
      onClick={() => openKLinePage(row)}
    >
      <CommonIconCoin currencyType={row.currencyName} className="size-28" />
      <span className="min-w-0">
        <MarketName row={row} />
        <span className="block truncate">
          {(Localized.language === 'zh' ? row.currencyCName : row.currencyEName) || row.currencyName}
        </span>
      </span>
      <span>
        <span className={`block font-medium text-16 ${priceColour(price)}`}>{shownPrice(row, price)}</span>
        <RiseRate rate={price.riseRate} />
      </span>
      <span className="justify-self-end whitespace-nowrap text-right">
        <span className="block font-medium text-16 text-white02">${StringUtil.formatUnit(price.turnoverUsd)}</span>
        {StringUtil.formatUnit(price.vol)}
      </span>
    </button>
  )
})
