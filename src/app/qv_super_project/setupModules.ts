import { QVCommon } from 'qv_common/QVCommon'
import { QVCommunity } from 'qv_community/QVCommunity'
import { QVFinance } from 'qv_finance/QVFinance'
import { QvDiff } from 'qv_futures/QvDiff'
import { QvFutures } from 'qv_futures/QvFutures'
import { QVHome } from 'qv_home/QVHome'
import { QvHotfix } from 'qv_hotfix/QvHotfix'
import { QVKApp } from 'qv_kapp/QVKApp'
import { QvLaunch } from 'qv_launch/QvLaunch'
import { QvLogin } from 'qv_login/QvLogin'
import { QVMarket } from 'qv_market/QVMarket'
import type { QVFeatureModule } from 'qv_module_service/QVFeatureModule'
import { QVNotice } from 'qv_notice/QVNotice'
import { QVOTC } from 'qv_otc/QVOTC'
import { QVParley } from 'qv_parley/QVParley'
import { QVPush } from 'qv_push/QVPush'
import { QVRedPacket } from 'qv_red_packet/QVRedPacket'
import { QvShare } from 'qv_share/QvShare'
import { QVTradeBase } from 'qv_trade_base/QVTradeBase'
import { QVTransaction } from 'qv_transaction/QVTransaction'
import { QVUsercenter } from 'qv_usercenter/QVUsercenter'
import { MultiRouteUtils } from './MultiRouteUtils'

const createModules = (): QVFeatureModule[] => [
  new QVCommon(),
  new QVTradeBase(),
  new QVTransaction(),
  new QvFutures(),
  new QvDiff(),
  new QVKApp(),
  new QvLogin(),
  new QVMarket(),
  new QVUsercenter(),
  new QVFinance(),
  new QVOTC(),
  new QVNotice(),
  new QVParley(),
  new QVPush(),
  new QVHome(),
  new QvShare(),
  new QvHotfix(),
  new QVRedPacket(),
  new QvLaunch(),
  new QVCommunity(),
]

/**
 * All modules can be called when this returns; their own set-ups go on in the background, until `ended`. One that fails
 * leaves the others as they are.
 */
export function setupModules(): { modules: QVFeatureModule[]; ended: Promise<unknown> } {
  const modules = createModules()
  QVRedPacket.newActivityHook = MultiRouteUtils.newFeatureActivity
  QVCommunity.openRoute = MultiRouteUtils.newFeatureActivity
  const setups = modules.map((module) =>
    module.setup().catch((error) => console.error(`${module.moduleName} was not set up:`, error)),
  )
  return { modules, ended: Promise.all(setups) }
}
