import { recordsOf } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { FuturesPositions } from 'qv_trade_base/model/FuturesPositions'
import type { ContractAccount } from '../model/areas'
import { FuturesMarginInfo, FuturesNominalValue } from '../model/settings'

const host = FuturesNetworkTool.futuresPositionsHostDomain

/** The user's positions. What does not arrive is nothing. */
export const FuturesPositionsRemoteService = {
  /** Of one market, or of all. */
  getPositions: ({ path, account }: ContractAccount, symbol = '') =>
    FuturesGeneral.ask(host(path), 'getPositions', recordsOf(FuturesPositions.fromJson), {
      futuresAccountType: account,
      symbol,
    }),
  getNominalValue: ({ path, account }: ContractAccount, marketId: string) =>
    FuturesGeneral.ask(host(path), 'getNominalValue', FuturesNominalValue, { futuresAccountType: account, marketId }),
  /** What may be added to a position's margin and taken out, and where it would be closed by force. */
  marginInfo: ({ path, account }: ContractAccount, positionsId: string) =>
    FuturesGeneral.ask(host(path), 'marginInfo', FuturesMarginInfo, { futuresAccountType: account, positionsId }),

  /** The sheet that asked shows that it runs, and the answer. */
  updateMargin: ({ path, account }: ContractAccount, positionsId: string, isAdd: boolean, amount: string) =>
    FuturesGeneral.act(host(path), 'updateMargin', {
      futuresAccountType: account,
      type: isAdd ? 1 : 0,
      positionsId,
      amount,
    }),
  /** How much may be added to the margin by itself; "0" ends it. */
  updateAppendUSDValue: ({ path, account }: ContractAccount, positionsId: string, maxAdditionalUSDValue: string) =>
    FuturesGeneral.act(host(path), 'updateAppendUSDValue', {
      futuresAccountType: account,
      positionsId,
      maxAdditionalUSDValue,
    }),
}
