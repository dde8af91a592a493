import type { PageState } from 'platform/PageState'
import { Newest } from 'qv_common/utils/Newest'
import { keepFresh } from '../../actions/keepFresh'
import { type ProductAsset, requestProductList } from '../../calls/product'

/**
 * Keeps a page's product as the exchange knows it, also when the user comes back from having changed it. What it returns
 * loads the product anew after a change.
 */
export function followProduct(page: PageState & { product: ProductAsset }): () => Promise<unknown> {
  const newest = new Newest()
  const load = () =>
    newest.load(requestProductList, (products) => {
      page.product = products.find(({ fundsType }) => fundsType === page.product.fundsType) ?? page.product
    })
  keepFresh(page, newest, load)
  return () => {
    newest.change()
    return load()
  }
}
