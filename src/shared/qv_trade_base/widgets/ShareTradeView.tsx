import { observer } from 'mobx-react-lite'
import { CommonAutoSizeText } from 'qv_common/widgets/CommonAutoSizeText'
import { images } from '../assets/images'
import { tradeLocalized } from '../common/tradeLocalized'
import { PosterBanner } from './PosterBanner'

const Background = images['share_trans_bg.png']

interface Props {
  /** The market's name, as "BTC/USDT". */
  market?: string
  price?: string
  /** With its sign and "%". */
  riseRate?: string
  high?: string
  low?: string
  vol?: string
}

/** What a market does, to be shared as a picture. */
export const ShareTradeView = observer(({ market, price = '--', riseRate = '--', high, low, vol }: Props) => (
  <article className="relative mx-auto h-448 w-300 overflow-hidden rounded-8 text-16 text-label">
    <Background className="absolute inset-0 size-full" />
    <div className="relative px-28 pt-48">
      <h2 className="text-20">{market}</h2>
      <CommonAutoSizeText minFontSize={20} className="font-bold text-38 leading-[1.4]">
        {price}
      </CommonAutoSizeText>
      <p className="text-20">{riseRate}</p>
      <dl className="mt-40 flex flex-col gap-7">
        <Value label={tradeLocalized('高')} value={high} />
        <Value label={tradeLocalized('低')} value={low} />
        <Value label={tradeLocalized('量')} value={vol} />
      </dl>
    </div>
    <PosterBanner className="absolute inset-x-0 bottom-0 h-100" />
  </article>
))

const Value = observer(({ label, value = '--' }: { label: string; value?: string }) => (
  <div className="flex justify-between gap-12 rounded-l-20 bg-linear-to-r from-label/10 to-transparent px-16 py-5 text-14">
    <dt>{label}</dt>
    <dd>{value}</dd>
  </div>
))
