import { asText, asTextOrEmpty, or, record, truth } from 'platform/read'

/** An answer of the main API. Its code is "1000", unless it comes as a refusal. */
export interface QVResponse<T> {
  code: string
  message: string
  data: T
}

const resMsg = record({ code: or(asText, '1000'), message: asTextOrEmpty })

export const QVNetworkResponseAdapter = {
  /**
   * Reads the three envelopes in which back ends answer. JSON without one is the data itself, and says nothing of whether
   * the call worked.
   */
  responseModelWithInfo(body: object): QVResponse<unknown> & { isUntold?: boolean } {
    const info = body as Record<string, unknown>
    const message = asTextOrEmpty
    if ('resMsg' in info) return { ...resMsg(info.resMsg), data: info.datas }
    if ('isSuc' in info) {
      const code = truth(info.isSuc) ? '1000' : '900001'
      // What is empty may be left out. An upload's answer is the data itself.
      return 'des' in info || ('datas' in info && !('msg' in info))
        ? { code, message: message(info.des), data: info.datas }
        : { code, message: message(info.MessageKey), data: body }
    }
    return { code: '1000', message: '', data: body, isUntold: true }
  },
}
