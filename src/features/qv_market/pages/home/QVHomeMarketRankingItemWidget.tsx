import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { priceColour } from 'qv_trade_base/common/MarketPrices'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { openKLinePage } from '../../actions/openKLinePage'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { isFavourite } from '../../stores/favouriteChanges'
import { priceOf, shownPrice } from '../../stores/prices'
import { RiseRateBadge } from '../../widgets/RiseRateBadge'
import type { HomeTab } from './QVHomeMarketRankingListState'

const Hot = images['icon_hot.png']
const Favourite = images['icon_market_optional.png']

interface Props {
  priceModel: QVMarketPriceModel
  /** The place in the list. */
  index: number
  tab: HomeTab
}

/** Nine characters, or the whole part of a longer number. */
function narrow(price: string): string {
  if (price.length <= 10) return price
  const [whole = ''] = price.split('.')
  return price.slice(0, Math.max(9, whole.length)).replace(/\.$/, '')
}

/** A market on the home tab. */
export const QVHomeMarketRankingItemWidget = observer(({ priceModel: row, index, tab }: Props) => {
  const price = priceOf(row)
  return (
    <button
      type="button"
      disabled={row.currencyName === '--'}
      className="flex h-56 w-full items-center gap-12 px-16 text-left text-12 text-gray02 active:bg-dark03 active:opacity-100"
      onClick={() => openKLinePage(row)}
    >
      <CommonIconCoin currencyType={row.currencyName} className="size-24" />
      <span className="min-w-0 flex-1">
        <span className="flex items-center gap-4">
          <Name row={row} />
          <Tag row={row} index={index} tab={tab} />
        </span>
        <span className="block">
          <span className="flex items-center gap-4">
            {isFavourite(row) && <Favourite className="size-12 shrink-0 fill-yellow text-yellow" />}
            <span className="truncate">{StringUtil.formatUnit(price.turnover)}</span>
          </span>
        </span>
      </span>
      <span className="shrink-0 text-right">
        <span className={`block font-medium text-16 ${priceColour(price, 'text-white01')}`}>
          {narrow(shownPrice(row, price))}
        </span>
        {fiatPrice(price)}
      </span>
      <RiseRateBadge rate={price.riseRate} />
    </button>
  )
})

/** Beside a long name the second coin fades away. */
const Name = observer(({ row: { currencyName, exchangeName } }: { row: QVMarketPriceModel }) => (
  <span className="min-w-0 truncate">
    <b className="font-medium text-16 text-white02">{currencyName}</b>
    {currencyName.length < 8 ? (
      `/${exchangeName}`
    ) : (
      <span className="bg-linear-to-r from-gray02 to-gray02/10 bg-clip-text text-transparent">/{exchangeName[0]}</span>
    )}
  </span>
))

const Tag = observer(({ row, index, tab }: { row: QVMarketPriceModel } & Omit<Props, 'priceModel'>) => {
  if (row.currencyName === '--') return
  if (tab === 'favorites') return row.marketTradeType === 'futures' && <Badge>{localized('永续')}</Badge>
  if (index < 2) return <Hot className="size-12 shrink-0 text-red" />
  return row.lever === 1 && <Badge>M</Badge>
})

const Badge = observer(({ children }: { children: string }) => (
  <span className="shrink-0 rounded-2 bg-dark04 px-4 text-10 text-main">{children}</span>
))
