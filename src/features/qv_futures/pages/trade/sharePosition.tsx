import { observer } from 'mobx-react-lite'
import { defaultQVCacheManager } from 'qv_cache_manager/QVCacheManager'
import { images } from 'qv_common/assets/images'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { stillHere } from 'qv_common/navigator/QVNavigator'
import { WorldIpTool } from 'qv_common/network/WorldIpTool'
import { withLoading } from 'qv_common/network/withLoading'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonShareDialog } from 'qv_common/widgets/CommonShareDialog'
import { LogoQrCode } from 'qv_common/widgets/QrCode'
import { Localized } from 'qv_localizable/Localized'
import { contractBackground } from 'qv_trade_base/assets/contractBackground'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import { localized } from '../../assets/localized'
import { markPriceOf, returnRateOf } from './positionFigures'
import type { QVFuturesPageState } from './QVFuturesPageState'

const Logo = images['qv_icon.png']

/** Shares a position as a picture; one of the futures with the user's invitation code. */
export async function shareOnTap({ market, family }: QVFuturesPageState, position: FuturesPositions): Promise<void> {
  const isHere = stillHere()
  const ask = () => QVUserInfoManager.sharedInstance.getInvitations()
  const inviteCode = family.isPerpetual ? await withLoading(true, ask).catch(() => '') : ''
  if (!isHere()) return
  CommonShareDialog.show(
    <PositionPoster
      position={position}
      kind={localized(family.isPerpetual ? '永续合约' : '差价合约')}
      rate={returnRateOf(market, position)}
      price={markPriceOf(market, position)}
      inviteCode={inviteCode}
    />,
  )
}

interface Props {
  position: FuturesPositions
  kind: string
  /** In percent. */
  rate: string
  price: string
  inviteCode: string
}

const PositionPoster = observer(({ position, kind, rate, price, inviteCode }: Props) => {
  const isWon = StringUtil.greaterThanDecStr(rate, '0')
  return (
    <article
      className="rounded-15 bg-cover bg-dark02 px-40 pt-23 pb-20 text-12 text-white02"
      style={{ backgroundImage: `url("${contractBackground()}")` }}
    >
      <header className="flex items-end justify-between gap-12">
        <Logo className="size-46 shrink-0 text-main" />
        <div className="min-w-0 text-right">
          <p className="text-24">
            <span className="text-main">{localized('岚石')}</span>
            {Localized.language !== 'zh' && ' '}
            {localized('合约')}
          </p>
          <p className="truncate text-main">{WorldIpTool.getDomain()}</p>
        </div>
      </header>
      <p className="mt-32 flex flex-wrap justify-center gap-x-10 text-white01">
        <span className="text-red">{localized(FuturesPositions.isShort(position) ? '卖1' : '买1')}</span>
        <span>{position.leverage}X</span>
        <span>
          {position.marketName.replace('_', '/')} {kind}
        </span>
      </p>
      <p className={`mt-25 text-center font-semibold text-36 ${isWon ? 'text-up' : 'text-down'}`}>
        {isWon && '+'}
        {rate}%
      </p>
      <Line label={localized('开仓价格')}>{position.avgPrice}</Line>
      <Line label={localized('最新价格')}>{price}</Line>
      <footer className={`mt-20 flex items-center gap-10 ${inviteCode ? '' : 'flex-col'}`}>
        <LogoQrCode text={defaultQVCacheManager.getData('appDownloadUrl', '')} className="size-75">
          <Logo className="size-14" />
        </LogoQrCode>
        {inviteCode ? (
          <div className="min-w-0">
            <p className="text-gray02">{localized('邀请码(费率优惠、送体验金)')}</p>
            <p className="text-16 text-white01">{inviteCode}</p>
            <p className="text-main">{localized('下载APP')}</p>
          </div>
        ) : (
          <p className="text-main">{localized('下载APP')}</p>
        )}
      </footer>
    </article>
  )
})

const Line = observer(({ label, children }: { label: string; children: string }) => (
  <p className="mt-8 flex justify-between gap-12">
    {label}:<span className="text-white01">{children}</span>
  </p>
))
