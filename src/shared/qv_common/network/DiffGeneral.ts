import type { Read } from 'platform/read'
import { DiffNetworkTool } from './DiffNetworkTool'
import {
  answerTo,
  type ContractAnswer,
  type ContractOptions,
  contractRequest,
  type QVFuturesResponse,
} from './FuturesGeneral'
import type { ContractHost } from './FuturesNetworkTool'
import type { ShownOptions } from './withLoading'

export const DiffGeneral = {
  /** The second contract's API, like `FuturesGeneral.doFuturesRequest`. "0" is a call that worked, and so is "1000". */
  doDiffRequest: <T = undefined>(
    baseUrl: string,
    method: string,
    path: string,
    options: ContractOptions<T> = {},
  ): Promise<QVFuturesResponse<T>> =>
    contractRequest(method, options, {
      success: ['0', '1000'],
      silent: ['1000'],
      async sign() {
        // The path begins with a slash of its own, so the signed one has two.
        const { head, params } = await DiffNetworkTool.getRequestData(method, options.params ?? {}, `/${path}`)
        return { url: baseUrl + path, headers: head, params }
      },
    }),

  /** For what is shown only when it arrives: nothing on any failure. */
  ask: async <T>(
    [baseUrl, path]: ContractHost,
    method: string,
    read: Read<T>,
    options: ContractOptions<T> = {},
  ): Promise<T | undefined> =>
    (await DiffGeneral.doDiffRequest(baseUrl, method, path, { ...options, read }).catch(() => {}))?.data,

  /** Like `FuturesGeneral.act`. */
  act: (
    [baseUrl, path]: ContractHost,
    method: string,
    params: Record<string, unknown> = {},
    shown: ShownOptions = {},
  ): ContractAnswer => answerTo(DiffGeneral.doDiffRequest(baseUrl, method, path, { type: 'POST', params, ...shown })),
}
