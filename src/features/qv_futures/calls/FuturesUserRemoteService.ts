import { done, record, truth } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { General } from 'qv_common/network/General'
import { withErrors, withMessage } from 'qv_common/network/withLoading'
import { wasDone } from './answers'

const host = FuturesNetworkTool.futuresUserHostDomain
const canBind = record({ canBind: truth })

/** What a user has to accept before trading contracts, and who invited him. */
export const FuturesUserRemoteService = {
  hasAgreeProtocol: () => FuturesGeneral.ask(host(), 'hasAgreeProtocol', truth),
  agreeProtocol: () => wasDone(FuturesGeneral.act(host(), 'agreeProtocol', { hasAgreeProtocol: true }, withMessage)),
  getCanBind: async () => (await General.ask('agent2', 'canBind', {}, canBind))?.canBind ?? false,
  doBindRelation: (recommendCode: string) =>
    General.doRequest('agent2', 'doBindRelation', { recommendCode }, done, withErrors).then(
      () => true,
      () => false,
    ),
}
