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

/** Asks until there is an answer, a few times: the network often comes back soon after it has cost one. */
export async function askAgain<T>(ask: () => Promise<T | undefined>): Promise<T | undefined> {
  for (let tries = 0; tries < 5; tries++) {
    if (tries) await wait(2000)
    const answer = await ask()
    if (answer) return answer
  }
}

/** The packet that was made although its answer is lost: one that was not among those before, if these are known. */
export async function findMade(before?: readonly WXRedPacketRecordInfo[]): Promise<WXRedPacketRecordInfo | undefined> {
  const packets = before && (await askAgain(sentLately))
  return packets?.find(({ id, rpId }) => rpId && !before?.some((one) => one.id === id))
}
