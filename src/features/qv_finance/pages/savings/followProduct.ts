import type { PageState } from 'platform/PageState'
import { keepGiven } from 'qv_common/utils/keepCurrent'
import { Loaded } from 'qv_common/utils/Loaded'
import { type ProductAsset, requestProductList } from '../../calls/product'

/** What payments change, while it is not known. */
const unknown = { amount: '--', jxAmount: '--', todayDeposit: '--', todayWithdraw: '--' }

/** Keeps a page's product as the exchange knows it, also when the user comes back from having changed it. */
export function followProduct(page: PageState & { product: ProductAsset }): Loaded<readonly ProductAsset[]> {
  const products = new Loaded<readonly ProductAsset[]>(requestProductList, [page.product])
  keepGiven(page, products, (rows) => {
    const { product } = page
    page.product = rows?.find(({ fundsType }) => fundsType === product.fundsType) ?? { ...product, ...unknown }
  })
  return products
}
