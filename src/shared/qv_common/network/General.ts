import { send } from 'platform/http'
import { readJson } from 'platform/json'
import { at, type Read, record, text } from 'platform/read'

export type QVHost = 'vip' | 'trans' | 'ticker' | 'assets'

export interface QVResponse<T> {
  code: string
  message: string
  data: T
}

/** A call that the exchange refused, or that never reached it (code "900001"). */
export class QVNetworkError extends Error {
  constructor(
    readonly code: string,
    message: string,
  ) {
    super(message)
  }
}

const envelope = record({ code: at('resMsg.code', text), message: at('resMsg.message', text), datas: (data) => data })

async function doRequest<T>(
  host: QVHost,
  method: string,
  params: Record<string, string>,
  read: Read<T>,
): Promise<QVResponse<T>> {
  const url = `https://vip.example.org/api/m/V1_6/${host}/${method}`
  const { code, message, datas } = await send({ url, method: 'POST', body: new URLSearchParams(params) })
    .then(async (response) => envelope(readJson(await response.text())))
    .catch((error) => Promise.reject(new QVNetworkError('900001', String(error))))
  if (code !== '1000') throw new QVNetworkError(code, message)
  return { code, message, data: read(datas) }
}

export const General = {
  doRequest,
  /** For what is shown only when it arrives: nothing on any failure. */
  ask: <T>(...call: Parameters<typeof doRequest<T>>): Promise<T | undefined> =>
    doRequest(...call).then(
      ({ data }) => data,
      (error) => {
        console.warn(`${call[0]} ${call[1]}: ${error.message}`)
        return undefined
      },
    ),
}
