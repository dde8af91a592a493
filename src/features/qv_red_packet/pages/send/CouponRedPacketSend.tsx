import { page } from 'platform/PageState'
import { SubmitButton } from 'qv_common/widgets/CommonForm'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { CommonTextField } from 'qv_common/widgets/CommonTextField'
import { localized } from '../../assets/localized'
import { CouponPlace, CouponRedPacketSendState } from './CouponRedPacketSendState'
import { AmountShown, CoinButton, Greeting, Tip, Warn } from './parts'

/** Gives a part of a coupon to the partner of a chat. */
export const CouponRedPacketSend = page(
  (place: object) => new CouponRedPacketSendState(CouponPlace(place)),
  (page) => (
    <CommonPage
      title={localized(page.isBonus ? 'with_gold_redpacket' : 'deduction_redpacket')}
      useLargeTitle={false}
      centerTitle
      onSubmit={page.send}
    >
      <CommonTextField
        title={localized(page.isBonus ? '赠金金额' : '抵扣金金额')}
        placeholder={page.coupon && `1-${page.coupon.packetLimit} ${page.coupon.name}`}
        controller={page.amount}
        decimals={3}
        onChange={page.edit}
        prefix={
          <CoinButton
            name={page.coupon?.name.toUpperCase() ?? ''}
            icon={page.coupon && <CommonIconCoin currencyType={page.coupon.name} className="size-20" />}
            onTap={() => void page.chooseCoupon()}
          />
        }
      />
      <Tip note={`${localized(page.isBonus ? '可用赠金' : '可用抵扣金')}${page.coupon?.amount ?? ''}`}>
        {page.balanceTip}
      </Tip>
      <Greeting title={localized('str_wishes_title')} controller={page.greeting} />
      <AmountShown amount={page.amountShown} coin={page.coupon?.name} />
      <Warn>{localized('24小时内未被领取，红包金额将作废')}</Warn>
      <SubmitButton>{localized('put_in_redpacket')}</SubmitButton>
    </CommonPage>
  ),
)
