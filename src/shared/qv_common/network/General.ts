import { files } from 'platform/files'
import { beforeSending, type HttpRequest, NotSent } from 'platform/http'
import { type Read, readUntold } from 'platform/read'
import { wait } from 'platform/timer'
import { DBTools } from 'qv_network/DBTools'
import { formType, QVNetwork } from 'qv_network/QVNetwork'
import { commonLocalized } from '../common/commonLocalized'
import { ofSession } from '../model/ofSession'
import { QVUserInfoManager } from '../model/QVUserInfoManager'
import { Attempt } from '../utils/Attempt'
import { CommonToast } from '../widgets/CommonToast'
import { moneyMoves } from './moneyMoves'
import { NetworkTool } from './NetworkTool'
import { addressOf, type QVHost } from './QVHost'
import { QVNetworkResponseAdapter, type QVResponse } from './QVNetworkResponseAdapter'
import { awaited } from './unasked'
import { type ShownOptions, withLoading } from './withLoading'

export type { QVHost, QVResponse }

/** A call that the exchange refused, or that never brought a usable answer (code "900001", as of some refusals, too). */
export class QVNetworkError extends Error {
  constructor(
    readonly code: string,
    message: string,
    readonly data?: unknown,
    options?: ErrorOptions,
  ) {
    super(message, options)
  }

  /** No usable answer came. */
  get isUnanswered(): boolean {
    return this.cause !== undefined
  }

  /** What never left the device has not been done. */
  get mayBeDone(): boolean {
    return this.isUnanswered && !(this.cause instanceof NotSent)
  }
}

type Params = Record<string, string | undefined>

export interface RequestOptions<T> extends ShownOptions {
  type?: 'POST' | 'GET'
  contentType?: string
  /** As for `send`. */
  timeout?: number
  /** False for services that know neither the common parameters nor the signature. */
  needCommonParams?: boolean
  /** The codes of an answer that worked. */
  success?: string[]
  /** A refusal of the session does not end it: the main API is asked. */
  keepsSession?: boolean
  /** For who is not signed in yet: it names the token and the user that it has, and never gets the session's. */
  asGuest?: boolean
  /** Hears the last answer to this method while the new one is on its way. Only for what is the same for everyone. */
  useCacheCallback?: (data: T) => void
}

interface DownloadOptions extends Pick<HttpRequest, 'cache'> {
  showError?: boolean
  showLoading?: boolean
}

/** The session's token and user, unless the caller names others. */
export function withSession<Value>(params: Record<string, Value>): Record<string, Value | string> {
  const { token, userInfo } = QVUserInfoManager.sharedInstance
  return { ...params, token: params.token || token, userId: params.userId || userInfo?.userId || '' }
}
const given = (params: Params) =>
  Object.fromEntries(Object.entries(params).filter((pair): pair is [string, string] => pair[1] !== undefined))

let onSessionEnd = () => {}

const doubts = ofSession(() => new Attempt())

/**
 * What others say of a session is not the last word: the main API ends it, if it must. Once it has said that the session
 * holds, it is left alone for a while.
 */
export function askMainApi(): void {
  const session = QVUserInfoManager.sharedInstance
  if (session.isLogin) void doubts().run(async () => wait((await session.requestUserInfo()) ? 30_000 : 1000))
}

/** What users prove with it. A call that takes a proof names it, also where the user has none to give. */
const proofs = ['safePwd', 'safePassword', 'dynamicCode', 'googleCode']

/** Gives the answer's data to the reader, or throws the refusal. Uploads answer with "1". */
function answer<T>(body: object, read: Read<T>, success = ['1000']): QVResponse<T> {
  const { code, message, data, isUntold } = QVNetworkResponseAdapter.responseModelWithInfo(body)
  if (!success.includes(code)) throw new QVNetworkError(code, message || commonLocalized('refused'), data)
  return { code, message, data: isUntold ? readUntold(read, data) : read(data) }
}

async function call<T>(
  host: QVHost | `https://${string}`,
  method: string,
  params: Params,
  read: Read<T>,
  {
    type,
    timeout,
    contentType = formType,
    needCommonParams = true,
    asGuest,
    useCacheCallback,
    success,
  }: RequestOptions<T>,
): Promise<QVResponse<T>> {
  let isOld = false
  if (useCacheCallback)
    void DBTools.query(method)
      .then((body) => body && !isOld && useCacheCallback(answer(body, read, success).data))
      .catch((error) => console.warn(`The kept answer to ${method} is of no use. ${error}`))

  const named = asGuest ? { token: '', userId: '', ...given(params) } : withSession(given(params))
  const signed = needCommonParams ? await beforeSending(NetworkTool.getRequestData(named)) : given(params)
  const address = (host.startsWith('https:') ? host : addressOf(host as QVHost)) + method
  const { url, headers } = needCommonParams ? NetworkTool.route(address) : { url: address, headers: {} }
  const body = await QVNetwork.request(url, signed, { type, timeout, headers, contentType })
  isOld = true
  const response = answer(body, read, success)
  if (useCacheCallback) DBTools.insert(method, body).catch(() => {})
  return response
}

async function doRequest<T>(
  host: QVHost | `https://${string}`,
  method: string,
  params: Params,
  read: Read<T>,
  options: RequestOptions<T> = {},
): Promise<QVResponse<T>> {
  const { showLoading, showErrorToast, showMessageToast, keepsSession, asGuest, needCommonParams = true } = options
  const session = QVUserInfoManager.sharedInstance
  const { token } = session
  const isAwaited = awaited()
  const isOfSession = needCommonParams && !asGuest && (params.token || token) === token
  try {
    const response = await withLoading(showLoading, () => call(host, method, params, read, options))
    if (showMessageToast && response.message && isAwaited()) CommonToast.show(response.message)
    return response
  } catch (thrown) {
    const error = General.handleError(thrown)
    const isRefused = isOfSession && error.code === '1003'
    // Another device may have changed what the user has to prove: the next try asks for that.
    const mayLackProof = isOfSession && session.isLogin && !isRefused && !error.isUnanswered
    if (mayLackProof && proofs.some((name) => name in params)) void session.requestUserInfo()
    // A late answer says nothing about the session that came after, and of an ended one the user has been told.
    if (isRefused && token !== session.token) throw error
    const hasEnded = isRefused && !keepsSession && session.isLogin
    const isSaid = hasEnded || ((showErrorToast || showMessageToast) && isAwaited())
    if (hasEnded) onSessionEnd()
    else if (isRefused) askMainApi()
    if (isSaid) CommonToast.show(error.message)
    throw error
  }
}

/** The main API. A host is one of its back ends, or a whole address to which the method is appended. */
export const General = {
  /** Ends with the answer to a call that worked, and fails with a `QVNetworkError` otherwise. */
  doRequest,

  /** For what is shown only when it arrives: nothing on any failure. */
  ask: <T>(...request: Parameters<typeof doRequest<T>>): Promise<T | undefined> =>
    doRequest(...request).then(
      ({ data }) => data,
      ({ code, message, cause }) => {
        console.warn(`${request[0]} ${request[1]}: ${code} ${cause ?? message}`)
        return undefined
      },
    ),

  /** For what may move the user's money, with an answer or without. */
  act: <T>(...request: Parameters<typeof doRequest<T>>): Promise<QVResponse<T>> =>
    General.doRequest(...request).finally(() => {
      moneyMoves.count++
    }),

  /** Sends files as a form. */
  async doUpload<T>(
    url: string,
    parts: readonly File[],
    params: Params,
    read: Read<T>,
    { showLoading = false } = {},
  ): Promise<QVResponse<T>> {
    try {
      return await withLoading(showLoading, async () => {
        const signed = await NetworkTool.getRequestData(withSession(given(params)))
        return answer(await QVNetwork.upload(url, parts, signed), read, ['1', '1000'])
      })
    } catch (thrown) {
      throw General.handleError(thrown)
    }
  },

  /** Saves a file from the network on the device, and tells whether that worked. */
  async doDownload(
    url: string,
    savePath: string,
    { showError = true, showLoading = true, cache }: DownloadOptions = {},
  ): Promise<boolean> {
    const text = commonLocalized('downloading')
    const saved = await withLoading(showLoading, async (say) => {
      say(`${text}...`, 0)
      const progress = (received: number, total?: number) => {
        const part = total ? Math.min(1, received / total) : 0
        say(`${text}${Math.trunc(part * 100)}%...`, part)
      }
      const bytes = await QVNetwork.downLoad(url, { cache, progress })
      await files.save(savePath, bytes)
      return true
    }).catch((error) => {
      console.warn(`${url} was not saved. ${error}`)
      return false
    })
    if (!saved && showError) CommonToast.show(commonLocalized('download_fail'))
    return saved
  },

  /** Runs whenever the exchange says that the session has ended; a later handler replaces it. */
  addProxy(handler: () => void): void {
    onSessionEnd = handler
  },

  handleError: (thrown: unknown): QVNetworkError =>
    thrown instanceof QVNetworkError
      ? thrown
      : new QVNetworkError('900001', commonLocalized('network_connect_fail'), undefined, { cause: thrown }),
}
