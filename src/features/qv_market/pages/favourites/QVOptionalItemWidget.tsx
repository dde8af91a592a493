import { observer } from 'mobx-react-lite'
import { CommonSelectBox } from 'qv_common/widgets/CommonSelectBox'
import type { QVMarketPriceModel } from 'qv_trade_base/model/QVMarketPriceModel'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { MarketName, MarketTag } from '../../widgets/MarketName'

const Top = images['icon_optional_edit_top.png']
const Move = images['icon_optional_edit_move.png']

interface Props {
  row: QVMarketPriceModel
  isSelect: boolean
  onSelect: () => void
  onTop: () => void
  /** What the grip needs so that a finger can move the row. */
  handle: object
}

/** A favourite that is being edited. */
export const QVOptionalItemWidget = observer(({ row, isSelect, onSelect, onTop, handle }: Props) => (
  <div className="flex h-60 items-center pl-16">
    <CommonSelectBox aria-label={`${row.currencyName}/${row.exchangeName}`} value={isSelect} onChange={onSelect} />
    <span className="flex min-w-0 flex-1 items-baseline gap-4 pl-12">
      <MarketName row={row} />
      <MarketTag row={row} />
    </span>
    <button
      type="button"
      aria-label={`${localized('optional_edit_title_top')} ${row.currencyName}/${row.exchangeName}`}
      className="grid h-full w-64 place-items-center text-gray02"
      onClick={onTop}
    >
      <Top className="size-20" />
    </button>
    <span {...handle} className="grid h-full w-64 touch-none place-items-center text-gray02">
      <Move className="size-20" />
    </span>
  </div>
))
