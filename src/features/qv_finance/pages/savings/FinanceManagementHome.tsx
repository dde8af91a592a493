import { observer } from 'mobx-react-lite'
import { PageState, page } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Loaded } from 'qv_common/utils/Loaded'
import { StringUtil } from 'qv_common/utils/StringUtil'
import { CommonButton } from 'qv_common/widgets/CommonButton'
import { CommonIconCoin } from 'qv_common/widgets/CommonIconCoin'
import { CommonStateView } from 'qv_common/widgets/CommonStateView'
import { Figure } from 'qv_common/widgets/Figure'
import { QVESmartRefresher } from 'qv_common/widgets/QVESmartRefresher'
import type { QVKApp } from 'qv_kapp/QVKApp'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { images } from '../../assets/images'
import { localized } from '../../assets/localized'
import { amountStr, type ProductAsset, requestProductList } from '../../calls/product'
import { sum, type Worth } from '../../model/Worth'
import { openManagementDetails, openManagementRecords } from '../../openPages'
import { assets } from '../../stores/AssetsConvert'
import { headerValuation, onlySavings } from '../../stores/choices'
import { followAssets } from '../../stores/followAssets'
import { CheckedText } from '../../widgets/CheckedText'
import { FinanceHeader, RecordsButton } from '../../widgets/FinanceHeader'
import { Private } from '../../widgets/Money'

const Arrow = images['finance_right_arrow_small_icon.png']

export class FinanceManagementHomeState extends PageState {
  readonly products = new Loaded<readonly ProductAsset[]>(requestProductList)

  override initState(): void {
    followAssets(this)
    follow(this, () => [this.products])
  }

  readonly refresh = async (): Promise<boolean> => {
    const [done] = await Promise.all([this.products.load(), assets().refresh()])
    return done
  }

  get shown(): readonly ProductAsset[] | undefined {
    return this.products.value?.filter(
      ({ amountToCny }) => !onlySavings().current || StringUtil.greaterThanDecStr(amountToCny, '1'),
    )
  }

  private incomeOf(read: (product: ProductAsset) => Worth): Worth | undefined {
    return this.products.value && sum(...this.products.value.map(read))
  }
  get totalIncome(): Worth | undefined {
    return this.incomeOf((one) => ({
      BTC: one.totalIncomeTobtc,
      DQ: one.totalIncomeTodq,
      USDT: one.totalIncomeTousdt,
    }))
  }
  get lastIncome(): Worth | undefined {
    return this.incomeOf((one) => ({
      BTC: one.lastIncomeTobtc,
      DQ: one.lastIncomeTodq,
      USDT: one.lastIncomeTousdt,
    }))
  }
}

const Income = observer(({ label, income }: { label: string; income?: Worth }) => {
  const money = headerValuation().current
  return (
    <Figure label={`${label}(${money})`}>
      <Private>{income?.[money] ?? '--'}</Private>
    </Figure>
  )
})

const Product = observer(({ product }: { product: ProductAsset }) => {
  const coin = product.coinName.toUpperCase()
  return (
    <button
      type="button"
      className="block w-full border-dark04 border-b px-16 py-12 text-left active:opacity-60"
      onClick={() => void openManagementDetails({ product })}
    >
      <span className="flex items-center gap-8 text-16 text-white02">
        <CommonIconCoin currencyType={coin} className="size-20" />
        {coin}
        <Arrow className="ml-auto size-20 text-gray02" />
      </span>
      <span className="block">
        <span className="grid grid-cols-3 gap-8 pt-12">
          <Figure label={`${localized('数量')}(${coin})`}>
            <Private>{amountStr(product)}</Private>
          </Figure>
          <Figure label={localized('七日年化收益率')}>{product.yearRate}%</Figure>
          <Figure label={localized('昨日收益')} className="text-right">
            <Private>{product.lastIncome}</Private>
          </Figure>
        </span>
      </span>
    </button>
  )
})

/** The app that tells all about savings. */
const openSavings = () => QVModuleService.use<QVKApp>('qv_kapp')?.openKApp('8')

/** What the user has saved, and what it earns. */
export const FinanceManagementHome = page(
  () => new FinanceManagementHomeState(),
  ({ shown, products, totalIncome, lastIncome, refresh }) => (
    <QVESmartRefresher onRefresh={refresh}>
      <FinanceHeader
        title={localized('总资产')}
        worth={assets().main?.finance}
        right={<RecordsButton name={localized('理财账单')} onTap={() => void openManagementRecords()} />}
      >
        <div className="grid grid-cols-2 gap-12 py-16">
          <Income label={localized('累计收益')} income={totalIncome} />
          <Income label={localized('昨日收益')} income={lastIncome} />
        </div>
        <CommonButton buttonSize="SMALL" look="gray" className="w-full" onClick={openSavings}>
          {localized('余币理财')}
        </CommonButton>
      </FinanceHeader>
      <section className="mt-8 bg-dark02 pb-16">
        <header className="border-dark04 border-b px-16 py-4">
          <CheckedText choice={onlySavings()}>{localized('仅显示理财中资产')}</CheckedText>
        </header>
        <CommonStateView data={shown} failed={products.failed} onRetry={products.load} className="py-40">
          {(products) => products.map((product) => <Product key={product.fundsType} product={product} />)}
        </CommonStateView>
      </section>
    </QVESmartRefresher>
  ),
)
