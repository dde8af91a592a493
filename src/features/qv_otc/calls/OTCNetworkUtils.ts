import { type Read, record } from 'platform/read'
import { General, type QVHost, type RequestOptions } from 'qv_common/network/General'
import { type Look, moveMoney } from 'qv_common/network/moveMoney'

interface Options<T> extends RequestOptions<T> {
  host?: QVHost
}
export type Params = Parameters<typeof General.doRequest>[2]

const rules = { success: ['1000', '1'], keepsSession: true }

/** The calls of the trade between people. */
export const OTCNetworkUtils = {
  /** Fails with a `QVNetworkError`, also when the session has ended: nobody is signed out from here. */
  request: <T>(method: string, params: Params, read: Read<T>, { host = 'otc', ...options }: Options<T> = {}) =>
    General.doRequest(host, method, params, read, { ...options, ...rules }),

  /** For what is shown only when it arrives: nothing on any failure, which a toast names unless the caller does. */
  ask: <T>(method: string, params: Params, read: Read<T>, options: Options<T> = {}): Promise<T | undefined> =>
    OTCNetworkUtils.request(method, params, read, { showErrorToast: true, ...options }).then(
      ({ data }) => data,
      () => undefined,
    ),

  /** For what must not be done twice: whether the exchange did it. The user is told of a refusal, and when nobody knows. */
  act: async (
    method: string,
    params: Params,
    options: { saysDone?: boolean; showLoading?: boolean; look?: Look } = {},
  ): Promise<boolean> => (await moveMoney('otc', method, params, { saysDone: false, ...options, ...rules })) === 'done',

  /** The same for what brings an answer: nothing after a refusal, and while nobody knows. */
  async sendOnce<T>(method: string, params: Params, read: Read<T>, look: Look): Promise<T | undefined> {
    let answer: T | undefined
    const keep = (data: unknown) => {
      answer = read(data)
    }
    await moveMoney('otc', method, params, { ...rules, look, saysDone: false, read: keep })
    return answer
  },
}

/** Reads the one member of an answer that is wanted. */
export function member<T>(name: string, read: Read<T>): Read<T> {
  const answer = record({ [name]: read })
  return (data) => answer(data)[name] as T
}
