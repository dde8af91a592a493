import { observer } from 'mobx-react-lite'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { localized } from '../../assets/localized'
import type { CouponRedPacketModel } from '../../model/CouponRedPacketModel'

interface Props {
  coupons: readonly CouponRedPacketModel[]
  close: (coupon?: CouponRedPacketModel) => void
}

/** The user's coupons. It closes with the one that is tapped. */
export const CouponListPage = observer(({ coupons, close }: Props) => (
  <CommonPage title={localized('select_coin')} useLargeTitle={false} centerTitle>
    {coupons.map((coupon) => (
      <button
        key={coupon.name}
        type="button"
        className="flex min-h-44 items-center gap-12 border-dark04 border-b py-6 text-16 text-white01 active:opacity-60"
        onClick={() => close(coupon)}
      >
        <CommonIconCoin currencyType={coupon.name} className="size-20" />
        <span className="grow text-left">
          {coupon.name}
          {coupon.name_cn && coupon.name_cn !== coupon.name && (
            <small className="block text-12 text-gray02">{coupon.name_cn}</small>
          )}
        </span>
        {coupon.amount}
      </button>
    ))}
  </CommonPage>
))
