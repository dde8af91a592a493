import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { every } from 'platform/timer'
import { NumUtil } from 'qv_common/utils/NumUtil'
import { QVDateUtils } from 'qv_common/utils/QVDateUtils'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { Live } from 'qv_common/websocket/Live'
import type { KLineSource } from 'qv_trade_base/kline/KLineSource'
import { FundDistribute } from 'qv_trade_base/model/FundDistribute'
import { localized } from '../../../assets/localized'
import { FundFlow } from './FundFlow'
import { FundPie } from './FundPie'

type Funds = NonNullable<KLineSource['funds']>

/** What is shown only while it is current. */
const current = <T,>({ value, isLost }: Live<T>): T | undefined => (isLost ? undefined : value)

/** Without any flows the chart stays as it was. */
function liveFlow({ flow }: Funds) {
  const live: Live<readonly [time: number, flow: string][]> = new Live({
    ask: async () => {
      const rows = await flow.ask()
      return rows && !rows.length ? (live.value ?? rows) : rows
    },
  })
  return live
}

const lives = (funds: Funds) => ({
  distribution: new Live(funds.distribution),
  largeTrades: new Live(funds.largeTrades),
  flow: liveFlow(funds),
})

export class TransactionFundDataPageState extends PageState {
  readonly lives: ReturnType<typeof lives>

  constructor(funds: Funds) {
    super()
    this.lives = lives(funds)
  }

  override initState(): void {
    const all = Object.values(this.lives)
    this.whileVisible(
      () => [all.some(({ isLost }) => isLost)],
      (isLost) => every(isLost ? 3000 : 20_000, () => Promise.all(all.map((live) => live.load()))),
    )
  }
}

/** Who buys and who sells. */
export const TransactionFundDataPage = page(
  ({ source }: { source: KLineSource }) => new TransactionFundDataPageState(source.funds as Funds),
  ({ lives: { distribution, largeTrades, flow } }, { source }) => {
    const fund = current(distribution)
    return (
      <div className="px-15 py-20 text-12 text-gray02">
        <Title>{localized('资金流向分析')}</Title>
        {fund && <FundPie fund={fund} />}
        <FundTable fund={fund} currency={source.currency} />
        <Title className="mt-40 mb-12">{localized('大单监控')}</Title>
        <Row cells={[localized('时间'), localized('成交价格'), localized('数量')]} className="mb-11" />
        {current(largeTrades)?.map(({ time, side, price, amount }, place) => (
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
  <div className={`flex gap-4 ${className}`}>
    {cells.map((cell, place) => (
      <span
        key={place}
        className={`min-w-0 flex-1 break-words ${colours[place] ?? ''} ${place === cells.length - 1 ? 'text-right' : ''}`}
      >
        {cell}
      </span>
    ))}
  </div>
))

const FundTable = observer(({ fund, currency }: { fund?: FundDistribute; currency: string }) => {
  const inflows = fund && FundDistribute.figures(fund)
  const net = fund && NumUtil.subtract(fund.buyVolume, fund.sellVolume)
  const rows = [
    ['大单', fund?.largeTransBuyVolume, fund?.largeTransSellVolume, inflows?.largeInflow],
    ['中单', fund?.middleTransBuyVolume, fund?.middleTransSellVolume, inflows?.middleInflow],
    ['小单', fund?.smallTransBuyVolume, fund?.smallTransSellVolume, inflows?.smallInflow],
    ['加总', fund?.buyVolume, fund?.sellVolume, net],
  ] as const
  return (
    <>
      <Row
        cells={['', `${localized('买入')} (${currency})`, `${localized('卖出')} (${currency})`, localized('净流入')]}
        className="mt-40 mb-12 px-12"
      />
      <div className="rounded-2 bg-dark01 px-12 pt-8 pb-10">
        {rows.map(([name, bought, sold, inflow]) => (
          <Row
            key={name}
            cells={[localized(name), volumeText(bought), volumeText(sold), volumeText(inflow)]}
            colours={['', 'text-up', 'text-down', (inflow ?? 0) > 0 ? 'text-up' : 'text-down']}
            className={`py-5 ${name === '加总' ? 'border-dark04 border-t' : ''}`}
          />
        ))}
      </div>
    </>
  )
})

/** What went out has its unit, too. */
function volumeText(volume?: number): string {
  if (volume === undefined) return '--'
  return `${volume < 0 ? '-' : ''}${StringUtil.formatUnit(String(Math.abs(volume)))}`
}
