import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { withMessage } from 'qv_common/network/withLoading'
import type { ContractAccount } from '../model/areas'
import { FuturesPositionsInfo } from '../model/settings'
import { wasDone } from './answers'

const host = FuturesNetworkTool.futuresSettingHostDomain
const set =
  (method: string, name: string) =>
  ({ path, account }: ContractAccount, marketId: string, value: string) =>
    wasDone(
      FuturesGeneral.act(host(path), method, { marketId, [name]: value, futuresAccountType: account }, withMessage),
    )

/** How the user trades in a market. */
export const FuturesSettingRemoteService = {
  getPositionsInfo: ({ path, account }: ContractAccount, marketId: string) =>
    FuturesGeneral.ask(host(path), 'get', FuturesPositionsInfo, { marketId, futuresAccountType: account }),
  setLeverage: set('setLeverage', 'leverage'),
  setMarginMode: set('setMarginMode', 'marginMode'),
  setPositionsMode: set('setPositionsMode', 'positionsMode'),
}
