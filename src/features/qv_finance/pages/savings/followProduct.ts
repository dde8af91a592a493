import { reaction } from 'mobx'
import type { PageState } from 'platform/PageState'
import { follow } from 'qv_common/utils/follow'
import { Balance } from 'qv_common/utils/Loaded'
import { type ProductAsset, requestProductList } from '../../calls/product'

/** What payments change, while it is not known. */
const unknown = { amount: '--', jxAmount: '--', todayDeposit: '--', todayWithdraw: '--' }

/** Keeps a page's product as the exchange knows it, also when the user comes back from having changed it. */
export function followProduct(page: PageState & { product: ProductAsset }): Balance<readonly ProductAsset[]> {
  const products = new Balance<readonly ProductAsset[]>(requestProductList, [page.product])
  const take = (rows?: readonly ProductAsset[]) => {
    const { product } = page
    page.product = rows?.find(({ fundsType }) => fundsType === product.fundsType) ?? { ...product, ...unknown }
  }
  page.own(reaction(() => products.value, take))
  follow(page, () => [products])
  return products
}
