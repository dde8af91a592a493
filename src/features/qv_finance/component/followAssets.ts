import type { PageState } from 'platform/PageState'
import { every } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { assets } from '../model/AssetsConvert'

/** Keeps the totals of the signed-in user fresh while a page that shows them is seen. */
export function followAssets(page: PageState): void {
  page.whileVisible(
    () => [QVUserInfoManager.sharedInstance.session],
    () => every(30_000, () => assets().refresh()),
  )
}
