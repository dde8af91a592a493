import { record, recordsOf } from 'platform/read'
import { wait } from 'platform/timer'
import { General } from 'qv_common/network/General'
import type { ShownOptions } from 'qv_common/network/withLoading'
import type { PageParams } from 'qv_common/widgets/PagedList'
import { WXRedPacketRecordInfo } from '../model/records'

const Records = record({ results: recordsOf(WXRedPacketRecordInfo) })

/** The packets that are taken by their codes, the newest first: what the user has got, or those sent. */
export async function requestChannelPackets(
  method: 'userRecords' | 'redpacklist',
  { pageIndex: pageNo, pageSize }: Pick<PageParams, 'pageIndex' | 'pageSize'>,
  options?: ShownOptions,
): Promise<WXRedPacketRecordInfo[] | undefined> {
  return (await General.ask('vip', method, { pageSize, pageNo }, Records, options))?.results
}

/** Those that the user has sent last; nothing when they can't be known. */
export const sentLately = () => requestChannelPackets('redpacklist', { pageIndex: '1', pageSize: '20' })

/**
 * The packet that was made although its answer is lost: one that was not among those before, if these are known. The
 * network often comes back soon after it has cost an answer.
 */
export async function findMade(before?: readonly WXRedPacketRecordInfo[]): Promise<WXRedPacketRecordInfo | undefined> {
  for (let tries = 0; before && tries < 5; tries++) {
    if (tries) await wait(2000)
    const packets = await sentLately()
    if (packets) return packets.find(({ id, rpId }) => rpId && !before.some((one) => one.id === id))
  }
}
