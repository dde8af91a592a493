import { observer } from 'mobx-react-lite'
import { useLongPress } from 'platform/longPress'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { priceColour } from 'qv_trade_base/common/MarketPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { openKLinePage } from '../../actions/openKLinePage'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { PageType } from '../../stores/areas'
import { isFavourite } from '../../stores/favouriteChanges'
import { priceOf, shownPrice } from '../../stores/prices'
import { MarketName, MarketTag } from '../../widgets/MarketName'
import { RiseRateBadge } from '../../widgets/RiseRateBadge'
import { showRowMenu } from './rowMenu'

const Favourite = images['icon_market_optional.png']

interface Props {
  row: QVMarketPriceModel
  pageType: PageType
}

/** A spot or contract market with its price. */
export const QVMarketPriceItemWidget = observer(function QVMarketPriceItemWidget({ row, pageType }: Props) {
  const price = priceOf(row)
  const longPress = useLongPress((anchor) => showRowMenu(pageType, row, anchor))
  const isFutures = row.marketTradeType === 'futures'
  return (
    <button
      type="button"
      className="flex h-60 w-full items-center gap-12 px-16 text-left active:bg-dark03 active:opacity-100"
      {...longPress}
      onClick={() => openKLinePage(row)}
    >
      <span className="min-w-0 flex-1 text-12 text-gray02">
        <span className="flex items-baseline gap-4">
          <MarketName row={row} />
          <MarketTag row={row} />
        </span>
        <span className="block">
          <span className="mt-2 flex items-center gap-4">
            {isFavourite(row) && <Favourite className="size-12 shrink-0 fill-yellow text-yellow" />}
            <span className="truncate">
              {localized(isFutures ? 'market_sort_vol_title' : 'market_sort_turnover_title')}{' '}
              {StringUtil.formatUnit(isFutures ? price.vol : price.turnover)}
            </span>
          </span>
        </span>
      </span>
      <span className="shrink-0 text-right text-12 text-gray02">
        <span className={`block font-medium text-16 ${priceColour(price, 'text-white01')}`}>
          {shownPrice(row, price)}
        </span>
        {fiatPrice(price)}
      </span>
      <RiseRateBadge rate={price.riseRate} />
    </button>
  )
})
