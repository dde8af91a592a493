import { beforeSending, NotSent } from 'platform/http'
import { asText, or, type Read, record } from 'platform/read'
import type { QvFutures } from 'qv_futures/QvFutures'
import { QVModuleService } from 'qv_module_service/QVModuleService'
import { jsonType, QVNetwork } from 'qv_network/QVNetwork'
import { commonLocalized } from '../common/commonLocalized'
import { CommonToast } from '../widgets/CommonToast'
import { type ContractHost, FuturesNetworkTool } from './FuturesNetworkTool'
import { askMainApi } from './General'
import { moneyMoves } from './moneyMoves'
import { NetworkTool } from './NetworkTool'
import { awaited } from './unasked'
import { type ShownOptions, withLoading } from './withLoading'

/** An answer of a contract back end, whatever its code is. Only a call that worked has data. */
export interface QVFuturesResponse<T> {
  code: string
  message: string
  data?: T
}

/** Nothing when no answer came. */
export type ContractAnswer = Promise<QVFuturesResponse<unknown> | undefined>

/** A call that brought no usable answer. */
export class QVFuturesNetworkError extends Error {}

export interface ContractOptions<T> extends ShownOptions {
  params?: Record<string, unknown>
  type?: 'GET' | 'POST'
  /** As for `send`. */
  timeout?: number
  /** Reads the data of a call that worked. Without one there is none. */
  read?: Read<T>
  /** The codes of refusals that bring data, too. */
  telling?: readonly string[]
}

const Body = record({ code: asText, desc: or(asText, undefined), message: or(asText, undefined), data: (data) => data })

/** `telling` are the codes that bring data. */
function readBody<T>(
  body: object,
  success: readonly string[],
  telling: readonly string[],
  read?: Read<T>,
): QVFuturesResponse<T> {
  const { code, data, ...texts } = Body(body)
  const hasWorked = success.includes(code)
  // Proxies answer in the exchange's place with codes of their own.
  if (!hasWorked && !('desc' in body || 'message' in body)) throw new TypeError('The answer has no message')
  const message = texts.desc || texts.message || (hasWorked ? '' : commonLocalized('refused'))
  return { code, message, ...((hasWorked || telling.includes(code)) && read && { data: read(data) }) }
}

interface Family {
  /** The codes of a call that worked. */
  success: string[]
  /** The codes of which the user never hears. */
  silent: string[]
  /** Where the call goes and what it sends. */
  sign: () => Promise<{ url: string; headers: Record<string, string>; params: Record<string, unknown> }>
}

/** Sends a call and shows it as its options say: the one way of both contract families. */
export async function contractRequest<T>(
  method: string,
  { type = 'GET', timeout, read, telling = [], showLoading, showErrorToast, showMessageToast }: ContractOptions<T>,
  { success, silent, sign }: Family,
): Promise<QVFuturesResponse<T>> {
  const isAwaited = awaited()
  try {
    const response = await withLoading(showLoading, async () => {
      const { url, headers: signed, params } = await beforeSending(sign())
      // A GET names it, too.
      const headers = { 'content-type': jsonType, ...signed }
      return readBody(
        await QVNetwork.request(url + method, params, { type, headers, contentType: jsonType, timeout }),
        success,
        telling,
        read,
      )
    })
    const { code, message } = response
    if (code === '1003') askMainApi()
    const isShown = showMessageToast || (showErrorToast && !success.includes(code))
    if (isShown && message && isAwaited() && !silent.includes(code)) CommonToast.show(message)
    return response
  } catch (cause) {
    console.warn(`${method}: ${cause}`)
    if ((showErrorToast || showMessageToast) && isAwaited()) CommonToast.show(commonLocalized('network_connect_fail'))
    throw new QVFuturesNetworkError(`网络连接失败,请稍后再试!_${method}_error`, { cause })
  }
}

/** Of a call that changes something: the exchange's answer, or nothing when none came. Then it may have been done. */
export const answerTo = (request: Promise<QVFuturesResponse<unknown>>): ContractAnswer =>
  request
    .catch(({ cause }) =>
      cause instanceof NotSent ? { code: '900001', message: commonLocalized('network_connect_fail') } : undefined,
    )
    .finally(() => {
      moneyMoves.count++
    })

export const FuturesGeneral = {
  /**
   * The futures API. Ends with the exchange's answer, whatever its code is ("10000" for a call that worked), and fails
   * with a `QVFuturesNetworkError` without one. A user without a contract account ("10006") gets one.
   */
  async doFuturesRequest<T = undefined>(
    baseUrl: string,
    method: string,
    path: string,
    options: ContractOptions<T> = {},
  ): Promise<QVFuturesResponse<T>> {
    const response = await contractRequest(method, options, {
      success: ['10000'],
      silent: ['10006'],
      async sign() {
        const { head, params } = await FuturesNetworkTool.getRequestData(method, options.params ?? {}, `/${path}`)
        const { url, headers } = NetworkTool.route(baseUrl + path)
        return { url, headers: { ...head, ...headers }, params }
      },
    })
    if (response.code === '10006') await QVModuleService.use<QvFutures>('qv_futures')?.syncUser2Contract()
    return response
  },

  /** For what is shown only when it arrives: nothing on any failure. */
  ask: async <T>(
    [baseUrl, path]: ContractHost,
    method: string,
    read: Read<T>,
    params = {},
    options: ContractOptions<T> = {},
  ): Promise<T | undefined> =>
    (await FuturesGeneral.doFuturesRequest(baseUrl, method, path, { ...options, params, read }).catch(() => {}))?.data,

  /** For what changes something. */
  act: (
    [baseUrl, path]: ContractHost,
    method: string,
    params: Record<string, unknown> = {},
    options: ContractOptions<unknown> = {},
  ): ContractAnswer =>
    answerTo(FuturesGeneral.doFuturesRequest(baseUrl, method, path, { type: 'POST', params, ...options })),
}
