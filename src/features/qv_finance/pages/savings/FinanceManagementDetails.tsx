import { PageState, page } from 'platform/PageState'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonPage } from 'qv_common/widgets/CommonPage'
import { LabelRow } from 'qv_common/widgets/RecordRow'
import { localized } from '../../assets/localized'
import type { ProductAsset } from '../../calls/product'
import { openManagementPurchaseForm } from '../../openPages'
import { CoinTitle } from '../../widgets/CoinTitle'
import { followProduct } from './followProduct'

class FinanceManagementDetailsState extends PageState {
  constructor(public product: ProductAsset) {
    super()
  }

  override initState(): void {
    followProduct(this)
  }
}

/** One way to save, and what the user has there. */
export const FinanceManagementDetails = page(
  ({ product }: { product: ProductAsset }) => new FinanceManagementDetailsState(product),
  ({ product }) => (
    <CommonPage
      title={localized('理财资产')}
      className="gap-16 pt-8 text-14"
      footer={
        <>
          <CommonButton look="gray" onClick={() => void openManagementPurchaseForm({ type: 'withdraw', product })}>
            {localized('取出')}
          </CommonButton>
          <CommonButton onClick={() => void openManagementPurchaseForm({ type: 'deposit', product })}>
            {localized('存入')}
          </CommonButton>
        </>
      }
    >
      <CoinTitle coin={product.showName} />
      <LabelRow label={localized('总金额')}>{`${product.amount} ${product.showName}`}</LabelRow>
      <LabelRow label={localized('计息中')}>{product.jxAmount}</LabelRow>
      <LabelRow label={localized('今日存入')}>{product.todayDeposit}</LabelRow>
      <LabelRow label={localized('今日取出')}>{product.todayWithdraw}</LabelRow>
      <hr className="border-dark04" />
      <LabelRow label={localized('昨日利息')}>{product.lastIncome}</LabelRow>
      <LabelRow label={localized('累计利息')}>{product.totalIncome}</LabelRow>
      <LabelRow label={localized('参考年化')}>{product.yearRate}%</LabelRow>
    </CommonPage>
  ),
)
