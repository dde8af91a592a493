import { observer } from 'mobx-react-lite'
import type { Id } from 'platform/read'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { images } from '../assets/images'
import { localized } from '../assets/localized'
import { isCertified, isSale, payWaysOf, type QVOtcAdItem, signOf } from '../model/QVOtcAdItem'
import { OTCAvatar, VerifiedBadge } from './OTCAvatar'
import { PayWayIcon } from './PayWayIcon'

const Lock = images['icon_lock.png']

interface Props {
  ad: QVOtcAdItem
  onTrade: (ad: QVOtcAdItem) => void
  /** What a tap on the name does. */
  onPerson?: (userId: Id) => void
}

/** One offer: who makes it, its price and limits, and the way in. */
export const QVOTCAdView = observer(({ ad, onTrade, onPerson }: Props) => {
  const sign = signOf(ad.moneyUnit)
  const action = localized(isSale(ad) ? 'home.otc_ad_sell_button' : 'home.otc_ad_buy_button')
  return (
    <article className="relative border-dark04 border-b px-16 py-14 text-12 text-gray02">
      {/* The whole offer can be tapped, not only its button. */}
      <button
        type="button"
        tabIndex={-1}
        aria-hidden="true"
        aria-label={ad.nickName}
        className="absolute inset-0 active:opacity-100"
        onClick={() => onTrade(ad)}
      />
      <button
        type="button"
        disabled={!onPerson}
        className="relative z-1 mb-10 flex max-w-full items-center gap-8 text-14 text-white01 after:absolute after:-inset-10"
        onClick={() => onPerson?.(ad.userId)}
      >
        <OTCAvatar name={ad.nickName} url={ad.headUrl} />
        <span className="truncate">{ad.nickName}</span>
        {isCertified(ad) && <VerifiedBadge />}
        {!isSale(ad) && ad.hasOpenPriceProtect && <Lock className="size-16 shrink-0 text-gray02" />}
      </button>
      <div className="flex items-end justify-between gap-12">
        <div className="flex min-w-0 flex-col gap-4">
          <p className="font-medium text-20 text-white01">
            <span className="mr-2 text-12">{sign}</span>
            {ad.price}
          </p>
          <p>
            {localized('order.amount')} {ad.maxAmount} {ad.amountUnit}
          </p>
          <p>
            {localized('order.limit_money')} {sign}
            {ad.minMoney} – {sign}
            {ad.maxMoney}
          </p>
        </div>
        <div className="flex shrink-0 flex-col items-end gap-10">
          <span className="flex gap-6">
            {payWaysOf(ad).map((type) => (
              <PayWayIcon key={type} type={type} />
            ))}
          </span>
          <CommonButton
            buttonSize="SMALL"
            aria-label={`${action} ${ad.amountUnit}: ${ad.nickName}, ${ad.price} ${ad.moneyUnit}`}
            className={`w-80 ${isSale(ad) ? 'bg-(--qv_common-greenFill)' : 'bg-(--qv_common-redFill)'}`}
            onClick={() => onTrade(ad)}
          >
            {action}
          </CommonButton>
        </div>
      </div>
    </article>
  )
})
