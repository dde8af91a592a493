import { observer } from 'mobx-react-lite'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonAutoSizeText } from 'qv_common/widgets/CommonAutoSizeText'
import { rise } from 'qv_trade_base/model/QVTickerDataModel'
import { fiatPrice } from 'qv_trade_base/utils/fiatPrice'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import type { KLineMarket } from './KLineMarket'

const Arrow = images['icon_kline_up.png']

interface Props {
  market: KLineMarket
}

/** The last price, where it goes, and the last 24 hours. */
export const QVKLineHeaderView = observer(({ market }: Props) => {
  const { source, price } = market
  const decimal = (text: string) => StringUtil.withDecimal(text, source.priceDecimal)
  const amount = (text: string) => (StringUtil.isNum(text) ? StringUtil.formatUnit(text) : '')
  return (
    <section className="flex min-h-80 items-center justify-between gap-12 px-15 py-10">
      <div className="min-w-0">
        <LastPrice market={market} className="text-26" />
        <div className="mt-2 flex flex-wrap gap-x-6 text-11">
          <SecondPrice market={market} />
          <RiseRate market={market} />
        </div>
      </div>
      <dl className="grid shrink-0 grid-cols-2 gap-x-12 gap-y-6 text-11">
        <Figure name={localized('24h最高价')} value={decimal(price.high)} />
        <Figure name={localized('24h成交量(${coin})', { '${coin}': source.currency })} value={amount(price.vol)} />
        <Figure name={localized('24h最低价')} value={decimal(price.low)} />
        <Figure name={localized('24h成交额(${coin})', { '${coin}': source.exchange })} value={amount(price.turnover)} />
      </dl>
    </section>
  )
})

const Figure = observer(({ name, value }: { name: string; value: string }) => (
  <div className="min-w-64">
    <dt className="text-10 text-gray02">{name}</dt>
    <dd className="min-h-14 text-white02">{value}</dd>
  </div>
))

/** In the colour of its last move, with an arrow; `absent` stands for one that is not known. */
export const LastPrice = observer(
  ({ market, absent = '', className = '' }: Props & { absent?: string; className?: string }) => {
    const { rising, price, source } = market
    const colour = rising === undefined ? 'text-white02' : rising ? 'text-up' : 'text-down'
    return (
      <div className={`flex min-h-[1.2em] items-center ${colour} ${className}`}>
        <CommonAutoSizeText minFontSize={11}>
          {StringUtil.withDecimal(price.last, source.priceDecimal) || absent}
        </CommonAutoSizeText>
        {/* Turned, since another picture at each tick would hold up the chart. */}
        {rising !== undefined && <Arrow className={`size-16 shrink-0 ${rising ? '' : 'rotate-180'}`} />}
      </div>
    )
  },
)

/** Spot markets show the price in the user's money, contracts their mark price. */
const SecondPrice = observer(({ market: { markPrice, price, source } }: Props) => (
  <span className="text-gray02">
    {source.family === 'spot' ? fiatPrice(price) : `${localized('标记价格')}：${markPrice ?? ''}`}
  </span>
))

export const RiseRate = observer(({ market }: Props) => {
  const { colour, text } = rise(market.price.riseRate)
  return <span className={colour}>{text}</span>
})
