import { asText, asTextOrEmpty, or, record, truth } from 'platform/read'

/** An answer of the main API. Its code is "1000", unless it comes as a refusal. */
export interface QVResponse<T> {
  code: string
  message: string
  data: T
}

const resMsg = record({ code: or(asText, '1000'), message: asTextOrEmpty })
const codeOf = (isSuc: unknown) => (truth(isSuc) ? '1000' : '900001')

export const QVNetworkResponseAdapter = {
  /** Reads the three envelopes in which back ends answer. JSON without one is the data itself. */
  responseModelWithInfo(body: object): QVResponse<unknown> {
    const info = body as Record<string, unknown>
    const message = asTextOrEmpty
    if ('resMsg' in info) return { ...resMsg(info.resMsg), data: info.datas }
    if ('isSuc' in info && 'des' in info)
      return { code: codeOf(info.isSuc), message: message(info.des), data: info.datas }
    if ('isSuc' in info && 'msg' in info)
      return { code: codeOf(info.isSuc), message: message(info.MessageKey), data: body }
    return { code: '1000', message: '', data: body }
  },
}
