import { text } from 'platform/read'
import { FuturesGeneral } from 'qv_common/network/FuturesGeneral'
import { FuturesNetworkTool } from 'qv_common/network/FuturesNetworkTool'
import { withErrors } from 'qv_common/network/withLoading'
import { wasDone } from './answers'

const host = FuturesNetworkTool.futuresActivityHostDomain

/** The trading competition. */
export const FuturesActivityRemoteService = {
  buyTicket: () => wasDone(FuturesGeneral.act(host(), 'buyTicket', {}, withErrors)),
  /** The address of the ranking's page; nothing when it does not arrive. */
  rankH5Addr: () => FuturesGeneral.ask(host(), 'rankH5Addr', text),
}
