import type { Read } from 'platform/read'
import { moveMoney } from 'qv_common/network/moveMoney'
import { rules } from './OTCNetworkUtils'

interface Options {
  /** Where the user sees what became of it, when no answer comes. */
  look: { title: string; open: () => unknown }
  /** Shows what the exchange says when it was done, too. */
  saysDone?: boolean
}

/**
 * Sends what must not happen twice. It ends with the answer, or with nothing after a refusal or while the outcome is
 * unknown: the user has been told.
 */
export async function sendOnce<T>(
  method: string,
  params: Record<string, string | undefined>,
  read: Read<T>,
  { look, saysDone = false }: Options,
): Promise<T | undefined> {
  let answer: T | undefined
  await moveMoney('otc', method, params, {
    ...rules,
    look,
    saysDone,
    read: (data) => {
      answer = read(data)
    },
  })
  return answer
}
