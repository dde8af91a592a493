import { observer } from 'mobx-react-lite'
import { ThemeManager } from 'qv_theme/ThemeManager'
import { QVTransactionConfig } from 'qv_trade_base/utils/QVTransactionConfig'
import { PosterBanner } from 'qv_trade_base/widgets/PosterBanner'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { QVEntrustModel } from '../../model/QVEntrustModel'

const Background = images['image_entrust_share.png']

interface Props {
  entrustInfo: QVEntrustModel
  /** The profit as the detail page shows it, "--" while it is not known. */
  plText: string
  lastPrice: string
  /** The user's code, or ''. */
  invitation: string
}

/** The poster lies on a dark picture, so its colours are those of the dark appearance. */
function colourOf(symbol: string): string | undefined {
  if (!symbol) return
  const isRed = (symbol === '+') === (QVTransactionConfig.shareInstance.colorTrendType === 'redUpGreenDown')
  return ThemeManager.colors(isRed ? 'qv_common.red' : 'qv_common.green', { themeStyle: 'dark' })
}

/** What an order has gained, to be shared as a picture. */
export const QVEntrustShareView = observer(({ entrustInfo, plText, lastPrice, invitation }: Props) => {
  const [, symbol = '', plNumber = ''] = /^([+-]?)-?(.*)$/.exec(plText) ?? []
  const quote = QVEntrustModel.exchange(entrustInfo)
  const direction = localized(QVEntrustModel.isBuy(entrustInfo) ? '买入' : '卖出')
  return (
    <article className="relative mx-auto h-448 w-300 overflow-hidden rounded-8 text-14 text-label">
      <Background className="absolute inset-0 size-full" />
      <div className="relative px-25 pt-53">
        <p className="flex items-baseline justify-between gap-16 text-20">
          <b>{entrustInfo.market}</b>
          <span className="font-medium">{direction}</span>
        </p>
        <p className="mt-15 flex items-baseline" style={{ color: colourOf(symbol) }}>
          <span className="text-48">{symbol}</span>
          <b className="min-w-0 truncate text-48">{plNumber}</b>
          <span className="ml-8 text-20 text-label">{quote === 'DQ' ? 'CNY' : quote}</span>
        </p>
        <dl className="mt-13 grid grid-cols-[auto_1fr] gap-x-24 gap-y-6">
          <dt>{localized('$option价格', { $option: direction })}</dt>
          <dd>{entrustInfo.avgPrice}</dd>
          <dt>{localized('最新价格')}</dt>
          <dd>{lastPrice}</dd>
        </dl>
        {invitation && (
          <p className="mt-26">
            {localized('邀请码')}
            <span className="mt-5 block text-28">{invitation}</span>
          </p>
        )}
      </div>
      <PosterBanner className="absolute inset-x-0 bottom-0 h-100" />
    </article>
  )
})
