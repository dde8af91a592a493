import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Live } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import type { FundBigRecord } from 'qv_trade_base/model/FundBigRecord'
import { FundDistribute } from 'qv_trade_base/model/FundDistribute'
import { localized } from '../../../common/localized'
import { FundFlow } from './FundFlow'
import { FundPie } from './FundPie'

type Funds = NonNullable<KLineSource['funds']>

class FundDataState extends PageState {
  readonly distribution: Live<FundDistribute>
  readonly largeTrades: Live<readonly FundBigRecord[]>
  readonly flow: Live<readonly [time: number, flow: string][]>

  constructor({ distribution, largeTrades, flow }: Funds) {
    super()
    this.distribution = new Live(distribution)
    this.largeTrades = new Live(largeTrades)
    this.flow = new Live(flow)
  }

  override initState(): void {
    const all = [this.distribution, this.largeTrades, this.flow]
    this.whileVisible(
      () => [],
      () => every(20_000, () => Promise.all(all.map((live) => live.load()))),
    )
  }
}

/** Who buys and who sells. */
export const TransactionFundDataPage = page(
  ({ source }: { source: KLineSource }) => new FundDataState(source.funds as Funds),
  ({ distribution, largeTrades, flow }, { source }) => {
    return (
      <div className="px-15 py-20 text-12 text-gray02">
        <Title>{localized('资金流向分析')}</Title>
        {distribution.value && <FundPie fund={distribution.value} />}
        <FundTable fund={distribution.value} currency={source.currency} />
        <Title className="mt-40 mb-12">{localized('大单监控')}</Title>
        <Row cells={[localized('时间'), localized('成交价格'), localized('数量')]} className="mb-11" />
        {largeTrades.value?.map(({ time, side, price, amount }, place) => (
          <Row
            key={place}
            cells={[QVDateUtils.formatTimestamp(time, { pattern: 'HH:mm' }), price, amount]}
            colours={['', side ? 'text-down' : 'text-up']}
            className="mb-5"
          />
        ))}
        <Title className="mt-20 mb-24">{localized('资金流向')}</Title>
        {!!flow.value?.length && <FundFlow rows={flow.value} />}
      </div>
    )
  },
)

const Title = observer(({ children, className = '' }: { children: string; className?: string }) => (
  <h2 className={`text-18 text-white02 ${className}`}>{children}</h2>
))

interface RowProps {
  cells: readonly string[]
  colours?: readonly string[]
  className?: string
}

/** Cells spread over the width, the last one at the right edge. */
const Row = observer(({ cells, colours = [], className = '' }: RowProps) => (
  <div className={`flex ${className}`}>
    {cells.map((cell, place) => (
      <span
        key={place}
        className={`min-w-0 flex-1 truncate ${colours[place] ?? ''} ${place === cells.length - 1 ? 'text-right' : ''}`}
      >
        {cell}
      </span>
    ))}
  </div>
))

const FundTable = observer(({ fund, currency }: { fund?: FundDistribute; currency: string }) => {
  const inflows = fund && FundDistribute.figures(fund)
  const net = fund && fund.buyVolume - fund.sellVolume
  const rows = [
    ['大单', fund?.largeTransBuyVolume, fund?.largeTransSellVolume, inflows?.largeInflow],
    ['中单', fund?.middleTransBuyVolume, fund?.middleTransSellVolume, inflows?.middleInflow],
    ['小单', fund?.smallTransBuyVolume, fund?.smallTransSellVolume, inflows?.smallInflow],
    ['加总', fund?.buyVolume, fund?.sellVolume, net],
  ] as const
  return (
    <>
      <Row
        cells={['', `${localized('买入')}(${currency})`, `${localized('卖出')}(${currency})`, localized('净流入')]}
        className="mt-20 mb-12 px-12"
      />
      <div className="rounded-2 bg-dark01 px-12 pt-8 pb-10">
        {rows.map(([name, bought, sold, inflow]) => (
          <Row
            key={name}
            cells={[localized(name), shown(bought), shown(sold), shown(inflow)]}
            colours={['', 'text-up', 'text-down', (inflow ?? 0) > 0 ? 'text-up' : 'text-down']}
            className={`py-5 ${name === '加总' ? 'border-dark04 border-t' : ''}`}
          />
        ))}
      </div>
    </>
  )
})

/** A net outflow has units, too. */
function shown(value?: number): string {
  if (value === undefined) return '--'
  return value < 0 ? `-${StringUtil.formatUnit(String(-value))}` : StringUtil.formatUnit(String(value))
}
