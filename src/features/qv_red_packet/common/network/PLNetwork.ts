import { channel } from 'platform/channels'
import { device } from 'platform/device'
import { send } from 'platform/http'
import { number, or, type Read, record, text } from 'platform/read'
import { withLoading } from 'qv_common/network/withLoading'
import { Localized } from 'qv_localizable/Localized'

const sdk = channel('com.mirn.parley')

/** Why the chat server did not do something, in words for the user. */
export class PLNetworkError extends Error {}

const Reply = record({ code: text, message: text, returnValue: or((value: unknown) => value, undefined) })

/** The object that a reply carries as JSON text; empty without one. */
function dataOf(returnValue: unknown): object {
  try {
    const data: unknown = JSON.parse(text(returnValue))
    if (typeof data === 'object' && data && !Array.isArray(data)) return data
  } catch {}
  return {}
}

/** What the console may know of a request. */
const secrets = /^(transPassword|captcha)$/
const withoutSecrets = (params: object) =>
  JSON.stringify(params, (name, value) => (secrets.test(name) && value ? '…' : value))

/** How the native chat reaches its server. */
const NetworkUtils = {
  getBaseUrl: async () => text(await sdk.invoke('getBaseUrl')),
  getHeaders: async (envelope: object): Promise<Record<string, string>> =>
    JSON.parse(text(await sdk.invoke('getHeaders', envelope))),
  getReceiveTimeout: async () => number(await sdk.invoke('getReceiveTimeout')) * 1000,
  getImageDownloadUrl: async () => text(await sdk.invoke('getImageDownloadUrl')),
}

async function call<T>(job: number, action: number, params: object, read: Read<T>): Promise<T> {
  const envelope = {
    processorId: '1008',
    jobDispatchId: String(job),
    actionId: String(action),
    device: device.isAndroid ? 0 : 1,
    newData: JSON.stringify(params),
    doInput: true,
    appLang: Localized.symbol === 1 ? 1 : 2,
  }
  const [url, headers, timeout] = await Promise.all([
    NetworkUtils.getBaseUrl(),
    NetworkUtils.getHeaders(envelope),
    NetworkUtils.getReceiveTimeout(),
  ])
  console.debug(`Chat server ${job}/${action} ${withoutSecrets(params)}`)
  const type = Object.entries(headers).find(([name]) => name.toLowerCase() === 'content-type')?.[1]
  const isForm = type !== undefined && !/json/i.test(type)
  const reply = await send({
    url,
    method: 'POST',
    timeout,
    headers: { 'content-type': 'application/json; charset=utf-8', ...headers },
    body: isForm
      ? new URLSearchParams(Object.entries(envelope).map(([name, value]) => [name, String(value)]))
      : JSON.stringify(envelope),
  })
  if (reply.status !== 200) throw new PLNetworkError('服务器响应异常，操作失败')
  const { code, message, returnValue } = Reply(await reply.json())
  if (code !== '000000') throw new PLNetworkError(message)
  return read(dataOf(returnValue))
}

export const PLNetwork = {
  NetworkUtils,
  /** Asks the chat server for an action of a job. Fails with a `PLNetworkError`. */
  async post<T>(job: number, action: number, params: object, read: Read<T>, { showLoading = true } = {}): Promise<T> {
    try {
      return await withLoading(showLoading, () => call(job, action, params, read))
    } catch (error) {
      throw error instanceof PLNetworkError ? error : new PLNetworkError(String(error), { cause: error })
    }
  },
}
