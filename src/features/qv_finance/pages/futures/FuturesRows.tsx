import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { Figure } from 'qv_common/widgets/Figure'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { localized } from '../../assets/localized'
import { FinanceFilter } from '../../model/FinanceFilter'
import type { FuturesAsset } from './FuturesContent'

const Demo = observer(() => <span className="text-12 text-yellow">{localized('模拟')}</span>)
const isDemo = (coin: string) => ['kusd', 'kbtc', 'keth'].includes(coin.toLowerCase())

const row = 'mx-16 border-dark04 border-b py-12'
const grid = 'grid grid-cols-2 gap-x-16 gap-y-12 pt-12'

interface AssetProps {
  asset: FuturesAsset
  /** What open positions have made of it. */
  profit: string
}

export const AssetRow = observer(({ asset, profit }: AssetProps) => {
  const { currencyName, accountBalance, crossWalletBalance, availableBalance } = asset
  return (
    <article className={row}>
      <h3 className="flex items-center gap-8 font-medium text-16 text-white01">
        <CommonIconCoin currencyType={currencyName} className="size-20" />
        {currencyName.toUpperCase()}
        {isDemo(currencyName) && <Demo />}
      </h3>
      <div className={grid}>
        <Figure label={localized('账户余额')}>{accountBalance}</Figure>
        <Figure label={localized('未实现盈亏')}>{FinanceFilter.convertAsFixed(profit)}</Figure>
        <Figure label={localized('全仓可用')}>{crossWalletBalance}</Figure>
        <Figure label={localized('逐仓可用')}>{availableBalance}</Figure>
      </div>
    </article>
  )
})

interface PositionProps {
  position: FuturesPositions
  /** Missing until it is known. */
  mark?: string
}

export const PositionRow = observer(({ position, mark = '' }: PositionProps) => {
  const isShort = FuturesPositions.isShort(position)
  const profit = FuturesPositions.operatorUnrealizedPnl(position, mark)
  const colour = profit.startsWith('-') ? 'text-down' : 'text-up'
  return (
    <article className={row}>
      <h3 className="flex flex-wrap items-center gap-x-8 text-14 text-gray02">
        <span
          className={`grid size-20 place-items-center rounded-2 text-12 text-label ${isShort ? 'bg-(--qv_common-redFill)' : 'bg-(--qv_common-greenFill)'}`}
        >
          {localized(isShort ? '空' : '多').slice(0, 1)}
        </span>
        <span className="font-medium text-16 text-white01">{FuturesPositions.marketName1(position)}</span>
        {localized('永续')}
        <span>{localized(FuturesPositions.marginModeName(position))}</span>
        {position.leverage}x{FuturesPositions.isDemo(position) && <Demo />}
      </h3>
      <div className="flex justify-between gap-16 pt-12">
        <p className="text-12 text-gray02">
          {localized('盈亏')} ({FuturesPositions.exchangeName(position)})
          <span className={`block font-bold text-20 ${colour}`}>{profit}</span>
        </p>
        <p className="text-right text-12 text-gray02">
          ROE
          <span className={`block font-bold text-20 ${colour}`}>
            {FuturesPositions.operatorReturnRate(position, mark)}%
          </span>
        </p>
      </div>
      <div className="grid grid-cols-3 gap-x-12 gap-y-12 pt-12 *:nth-[3n]:text-right">
        <Figure label={`${localized('持仓数量')} (${FuturesPositions.currencyName(position)})`}>
          {position.amount}
        </Figure>
        <Figure label={localized('保证金')}>{StringUtil.withDecimal(position.margin, 2)}</Figure>
        <Figure label={localized('保证金率')}>{FuturesPositions.operatorMarginRate(position)}%</Figure>
        <Figure label={localized('开仓价格')}>{position.avgPrice}</Figure>
        <Figure label={localized('标记价格')}>{mark || '--'}</Figure>
        <Figure label={localized('强平价格')}>{position.liquidatePrice}</Figure>
      </div>
    </article>
  )
})
