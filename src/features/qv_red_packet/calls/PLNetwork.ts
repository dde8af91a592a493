import { device } from 'platform/device'
import { beforeSending, type HttpRequest, NotSent, send } from 'platform/http'
import { readJson } from 'platform/json'
import { or, type Read, record, text, textOrEmpty } from 'platform/read'
import { commonLocalized } from 'qv_common/common/commonLocalized'
import { withLoading } from 'qv_common/network/withLoading'
import { Localized } from 'qv_localizable/Localized'
import { NetworkUtils } from './chatSdk'

/** Why the chat server did not do something, in words for the user. */
export class PLNetworkError extends Error {
  /** No usable answer came to what was sent: the server may have done it. */
  get mayBeDone(): boolean {
    return this.cause !== undefined
  }
}

/** A reply; `data` is the object that it carries as JSON text, empty without one. */
const PLResponse = record({ code: text, message: textOrEmpty, returnValue: or((value: unknown) => value, undefined) })

function dataOf(returnValue: unknown): object {
  try {
    const data: unknown = readJson(text(returnValue))
    if (typeof data === 'object' && data && !Array.isArray(data)) return data
  } catch {}
  return {}
}

/** What the console may know of a request. */
const secrets = /^(transPassword|captcha)$/
const withoutSecrets = (params: object) =>
  JSON.stringify(params, (name, value) => (secrets.test(name) && value ? '…' : value))

const handleRequestParams = (params: object, actionId: number, jobDispatchId: number) => ({
  processorId: '1008',
  jobDispatchId: String(jobDispatchId),
  actionId: String(actionId),
  device: device.isAndroid ? 0 : 1,
  newData: JSON.stringify(params),
  doInput: true,
  appLang: Localized.symbol === 1 ? 1 : 2,
})

async function handleResponse(reply: Response): Promise<object> {
  if (!reply.ok) throw new Error(`The chat server answers with ${reply.status}`)
  if (reply.status !== 200) throw new PLNetworkError('服务器响应异常，操作失败', { cause: reply.status })
  const { code, message, returnValue } = PLResponse(await reply.json())
  if (code !== '000000') throw new PLNetworkError(message || commonLocalized('refused'))
  return dataOf(returnValue)
}

const handleError = (error: unknown): PLNetworkError =>
  error instanceof PLNetworkError
    ? error
    : new PLNetworkError(commonLocalized('network_connect_fail'), {
        cause: error instanceof NotSent ? undefined : error,
      })

async function prepare(envelope: ReturnType<typeof handleRequestParams>): Promise<HttpRequest> {
  const [url, headers, timeout] = await Promise.all([
    NetworkUtils.getBaseUrl(),
    NetworkUtils.getHeaders(envelope),
    NetworkUtils.getReceiveTimeout(),
  ])
  const type = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type')?.[1]
  const isForm = type !== undefined && !/json/i.test(type)
  return {
    url,
    method: 'POST',
    timeout: timeout * 1000,
    headers: { ...(type === undefined && { 'content-type': 'application/json; charset=utf-8' }), ...headers },
    body: isForm
      ? new URLSearchParams(Object.entries(envelope).map(([name, value]) => [name, String(value)]))
      : JSON.stringify(envelope),
  }
}

export const PLNetwork = {
  /**
   * Asks the chat server for an action of a job, once. Fails with a `PLNetworkError`.
   *   const { datas } = await PLNetwork.post(11, 12, {}, record({ datas: recordsOf(CoinInfo) }))
   */
  async post<T>(
    actionId: number,
    jobDispatchId: number,
    params: object,
    read: Read<T>,
    { showLoading = true } = {},
  ): Promise<T> {
    console.debug(`Chat server ${jobDispatchId}/${actionId} ${withoutSecrets(params)}`)
    try {
      return await withLoading(showLoading, async () => {
        const request = await beforeSending(prepare(handleRequestParams(params, actionId, jobDispatchId)))
        return read(await handleResponse(await send(request)))
      })
    } catch (error) {
      console.warn(`Chat server ${jobDispatchId}/${actionId}: ${error}`)
      throw handleError(error)
    }
  },
}
