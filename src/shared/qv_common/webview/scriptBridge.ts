import { type Read, record, text } from 'platform/read'

/** Ends when the asking page has come into its place. */
export type HasCome = () => Promise<void>
/** What a web page may call. Its arguments are read strictly: one it does not know fails the call. */
export type JSMethod = (params: object, hasCome?: HasCome) => unknown
export type JSMethods = Readonly<Record<string, JSMethod>>

export function jsMethod<F extends Record<string, Read<unknown>>>(
  fields: F,
  run: (args: { [Name in keyof F]: ReturnType<F[Name]> }, hasCome?: HasCome) => unknown,
): JSMethod {
  const read = record(fields)
  return (params, hasCome) => {
    const unknown = Object.keys(params).find((name) => !Object.hasOwn(fields, name))
    if (unknown) throw new TypeError(`It takes no argument ${unknown}`)
    return run(read(params), hasCome)
  }
}

async function invoke(methods: JSMethods, message: string, hasCome?: HasCome): Promise<string> {
  const call = JSON.parse(message)
  const method = text(call.method)
  const found = Object.hasOwn(methods, method) ? methods[method] : undefined
  if (!found) throw new Error(`没有找到对应方法:${method}`)
  return String((await found(call.params ?? {}, hasCome)) ?? null)
}

export interface BridgeRules {
  methods: JSMethods
  /** Whether pages of this origin may call. */
  trusts: (origin: string) => boolean
}

/**
 * Answers what the page in a frame asks through its `QVAPP` object, until the returned end is called. Each message
 * brings the port for its answer, so that a page which has taken the place of the asking one hears nothing.
 */
export function answerFrame(
  frame: () => Window | null | undefined,
  { methods, trusts }: BridgeRules,
  hasCome?: HasCome,
): () => void {
  const receive = async ({ source, origin, data, ports: [reply] }: MessageEvent) => {
    if (!source || source !== frame() || typeof data?.QVAPP !== 'string' || !trusts(origin)) return
    try {
      reply?.postMessage(await invoke(methods, data.QVAPP, hasCome))
    } catch (error) {
      console.error('QVWEBView.invoke Error.', '方法调用失败, 请检查参数格式是否正确', String(error))
    }
  }
  addEventListener('message', receive)
  return () => removeEventListener('message', receive)
}
