import type { PageState } from 'platform/PageState'
import { keepLoaded } from 'platform/timer'
import { QVUserInfoManager } from 'qv_common/model/QVUserInfoManager'
import { moneyMoves } from 'qv_common/network/moneyMoves'
import { QVExchangeRateManager } from 'qv_common/utils/QVExchangeRateManager'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import type { QVParley } from 'qv_parley/QVParley'
import { assets } from './AssetsConvert'

/** The chat's engine knows its user by name, level and what they own. */
function tellChat(): void {
  const { realName = '', vipLevel = '' } = QVUserInfoManager.sharedInstance.user
  const total = QVExchangeRateManager.getToCny(assets().total?.DQ ?? '')
  if (total) QVModuleService.use<QVParley>('qv_parley')?.updateKUserInfo(realName, vipLevel, total)
}

/** Keeps the totals of the signed-in user fresh while a page that shows them is seen. What is behind is asked for soon. */
export function followAssets(page: PageState): void {
  page.whileVisible(
    () => [QVUserInfoManager.sharedInstance.session, moneyMoves.count],
    () => {
      // Coins may have moved on a page that covered this one, or on one that has been closed since.
      assets().change()
      return keepLoaded(30_000, async () => {
        await assets().refresh()
        tellChat()
        return !assets().isBehind
      })
    },
  )
}
