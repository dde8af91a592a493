import type { PageState } from 'platform/PageState'
import { every } from 'platform/timer'
import { type ProductAsset, requestProductList } from '../../model/product'

/** Keeps a page's product as the exchange knows it, also when the user comes back from having changed it. */
export function followProduct(page: PageState & { product: ProductAsset }): () => Promise<void> {
  const load = async () => {
    const products = await requestProductList()
    page.product = products?.find(({ fundsType }) => fundsType === page.product.fundsType) ?? page.product
  }
  page.whileVisible(
    () => [],
    () => every(30_000, load),
  )
  return load
}
