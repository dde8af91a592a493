import { observer } from 'mobx-react-lite'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { doEditUserMarketOptional, isFavourite } from '../../stores/favouriteChanges'
import { priceOf, shownPrice } from '../../stores/prices'
import { MarketName, MarketTag } from '../../widgets/MarketName'
import { RiseRate } from '../../widgets/RiseRateBadge'

const Star = images['icon_market_optional.png']
const Hot = images['icon_hot.png']

interface Props {
  row: QVMarketPriceModel
  /** Its place among the hot markets. */
  rank?: number
  onTap: () => void
}

/** A market in a search, with a star that keeps it among the favourites. */
export const QVMarketItem = observer(({ row, rank, onTap }: Props) => {
  const price = priceOf(row)
  const isKept = isFavourite(row)
  return (
    <div className="flex h-60 items-center pl-16">
      <button type="button" className="flex h-full min-w-0 flex-1 items-center gap-8 text-left" onClick={onTap}>
        {rank !== undefined && (
          <span className="w-24 shrink-0 text-16 text-gray02">
            {rank < 3 ? <Hot className="size-16 text-red" /> : String(rank).padStart(2, '0')}
          </span>
        )}
        <MarketName row={row} />
        <MarketTag row={row} />
        <span className="ml-auto shrink-0 text-right text-12">
          <span className="block text-16 text-white01">{shownPrice(row, price)}</span>
          <RiseRate rate={price.riseRate} />
        </span>
      </button>
      <button
        type="button"
        aria-label={`${localized('optional')} ${row.currencyName}/${row.exchangeName}`}
        aria-pressed={isKept}
        className="grid h-full w-56 shrink-0 place-items-center"
        onClick={() => void doEditUserMarketOptional(row)}
      >
        <Star className={`size-20 ${isKept ? 'fill-yellow text-yellow' : 'text-gray02'}`} />
      </button>
    </div>
  )
})
